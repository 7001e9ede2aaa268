import { formatDate } from '@/core/date'
import { accDiv } from '@/core/money'
import { getExpireByDay } from '@/core/text'
import type { CardHolderRow, CardInfo } from './types'

/* How the holders of a card are listed. */

const initialOf = ({ fl }: CardHolderRow) => /^[a-z]/i.exec(fl ?? '')?.[0].toUpperCase() ?? '#'

/** Under the initials of their names, in the order in which the first of each has come. */
export function byInitial(holders: readonly CardHolderRow[]) {
  const groups = new Map<string, CardHolderRow[]>()
  for (const holder of holders) groups.set(initialOf(holder), [...(groups.get(initialOf(holder)) ?? []), holder])
  return [...groups]
}

/** Until when somebody can use the card; of several, how many there are. */
export function holderValidity({ cardCount, useEndTime, expireDay, cardStatus }: CardHolderRow) {
  if (cardCount > 1) return `共 ${cardCount} 张`
  if (useEndTime) return useEndTime === -1 ? '永久有效' : formatDate(useEndTime, 'yyyy-MM-dd')
  if (!expireDay) return ''
  const from = { unopen: '开卡后', stop: '复卡后' }[cardStatus as string] ?? ''
  return `${from}${getExpireByDay(expireDay)} 到期`
}

/** What is left on the card, with the price of one use where it is known. Uses below 0 are without limit. */
export function holderSurplus(holder: CardHolderRow, cardType?: CardInfo['cardType']) {
  const { storeSurplus, saleMoney } = holder
  const [surplus, total] = [holder.serviceSurplus ?? -1, holder.serviceTotal ?? 0]
  if (cardType === 'store') return `余 ￥${storeSurplus || '0'}`
  const left = surplus < 0 ? '' : ` 余 ${surplus} 次 `
  const price = saleMoney && total > 0 ? accDiv(saleMoney, total, 2) : '0'
  return Number(price) ? `${left} (折算 ¥${price}) ` : left
}
