import { formatDate, getDateObj, type DateValue } from '@/core/date'
import { billEnd } from '@/store/biz/row'
import type { BizMode, BizRecord } from '@/store/biz/types'

/* What a member's own list says about her bills; the shop's lists speak of money where this one speaks of what is left. */

const OF_GOODS: BizMode[] = ['pay', 'reverse-pay', 'refund-pay']
const WITH_DETAIL: BizMode[] = ['card-selling', 'write-off', 'balance-adjustments', ...OF_GOODS]

export const hasDetail = ({ bizMode }: BizRecord) => WITH_DETAIL.includes(bizMode)

/** The bill's state, or what it changed. */
export function memberBillEnd(bill: BizRecord) {
  const { bizMode, orderStatus } = bill
  if (orderStatus !== 'paid') return billEnd(bill, true)
  if (bizMode !== 'card-selling' && !OF_GOODS.includes(bizMode)) return {}
  return { ...billEnd(bill, true), ...(bizMode === 'refund-pay' && { tag: '退单退款' }) }
}

/** What is left of the card or the points that the bill is about. */
export function remains(bill: BizRecord): string[] {
  const { bizMode, orderStatus, payAmount, surplusService = 0, unit = '', surplusMoney, service, integral } = bill
  const isSale = bizMode === 'card-selling'
  if (orderStatus === 'paid') {
    if (isSale && surplusService > 0) return [`剩余：${surplusService}${unit}`]
    return isSale && surplusMoney ? [`剩余：¥${surplusMoney}`] : []
  }
  if (['unpaid', 'refunding', 'cancel'].includes(orderStatus))
    return isSale || OF_GOODS.includes(bizMode) ? [`¥${Math.abs(payAmount || 0)}`] : []
  if (bizMode !== 'write-off' && bizMode !== 'balance-adjustments') return []
  const [used] = service ?? []
  const [points] = integral ?? []
  return [
    ...(used?.surplusService && used.surplusService > 0 ? [`剩余：${used.surplusService}${used.unit ?? ''}`] : []),
    ...(points ? [`剩余：${points.surplus || points.postAmount || 0}${bizMode === 'write-off' ? '' : ' '}积分`] : []),
  ]
}

/** Only of a card that was opened or resumed. */
export function openUntil({ bizMode, useEndTime }: BizRecord) {
  if (!useEndTime || (bizMode !== 'open-card' && bizMode !== 'recovery-card')) return
  return useEndTime === -1 ? '有效期永久有效' : `有效期至${formatDate(useEndTime, 'yyyy-MM-dd')}`
}

export function billTime(time: number, now: DateValue) {
  const [date, today] = [getDateObj(time), getDateObj(now)]
  if (date.getFullYear() !== today.getFullYear()) return formatDate(date, 'yyyy-MM-dd HH:mm')
  return formatDate(date, date.toDateString() === today.toDateString() ? 'HH:mm' : 'MM-dd HH:mm')
}

/** What was bought, or taken off a card. */
export function bought({ bizMode, goods = [], service = [] }: BizRecord) {
  const lines = goods.map(({ goodsName, amount }) => `${goodsName} * ${amount ?? 0}`)
  const used = bizMode === 'write-off' ? service.map(({ skuName, num }) => `${skuName} * ${num ?? 0}`) : []
  return (lines.length ? lines : used).join(' / ')
}
