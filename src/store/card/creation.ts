import { isExpired } from './rules'
import type { CardDraft, CardForm, CardType, MembershipInterest, PickedService, Validity } from './types'

/** What the form of a new card asks besides the draft. */
export interface CardRules {
  /** Whether the section "更多" is open: nobody sees the rules under a folded one, so they are not sent. */
  more: boolean
  openDate: 'open' | 'first_use'
  /** Days; empty is without limit. */
  maxStopDay: string
  limitTimes: boolean
  limitOnce: number | string
  limitDay: number | string
  universal: boolean
  enjoyMemberPrice: boolean
  once: boolean
}

export const firstRules = (): CardRules => ({
  more: false,
  openDate: 'open',
  maxStopDay: '',
  limitTimes: false,
  limitOnce: 1,
  limitDay: 1,
  universal: false,
  enjoyMemberPrice: false,
  once: false,
})

/** Several names, or one with its units; a time card's services have none. */
export function servicesText(services: PickedService[], cardType?: string) {
  const [first] = services
  if (!first || services.length > 1 || cardType === 'time_interval')
    return services.map(({ sku_name }) => sku_name).join()
  return first.sku_name + (Number(first.num) >= 0 ? `${first.num}${first.unit ?? ''}` : '不限')
}

export const hasValidity = ({ expireDay, expireDate }: Validity, today: string) =>
  expireDate ? !isExpired({ expireDate }, today) : !!expireDay && expireDay !== '0,0,0'

/** A draft outlives its kind: what another kind has left in it is not sent. */
const serviceLines = (services: PickedService[], cardType: CardType): CardForm['service'] =>
  services.map(({ sku_id: skuId, num = -1, isGive = false, giveNum }) =>
    cardType === 'times_count' ? { skuId, num, isGive, giveNum } : { skuId, num: isGive ? num : -1, isGive },
  )

export function newCardForm(
  draft: CardDraft,
  rules: CardRules,
  interests: Partial<MembershipInterest>,
  rest: Pick<CardForm, 'tenantId' | 'shopId' | 'giveCouponBag'>,
): CardForm {
  const cardType = draft.cardType!
  const isStore = cardType === 'store'
  const onlyBuyTimes = rules.once ? '1' : undefined
  const form = {
    ...rest,
    bgId: draft.bgId!,
    cardName: draft.cardName!,
    cardType,
    expireDay: draft.expireDay,
    expireDate: draft.expireDate,
    universal: rules.universal,
    enjoyMemberPrice: isStore && rules.enjoyMemberPrice,
    forcedViewing: interests.forcedViewing === true,
    membershipInterests: interests.messageContent,
  }
  if (isStore) {
    const { discount, storedValueMoney, presentMoney } = draft
    return { ...form, onlyBuyTimes, discount: discount || 10, storedValueMoney, presentMoney }
  }
  const { limitTimes, limitOnce, limitDay, openDate, maxStopDay } = rules
  return {
    ...form,
    price: draft.sellingPrice,
    service: serviceLines(draft.service ?? [], cardType),
    ...(rules.more && { canTransfer: false, onlyBuyTimes, limitTimes, limitOnce, limitDay }),
    ...(rules.more && cardType === 'time_interval' && { openDate, maxStopDay: maxStopDay || '0' }),
  }
}

export const isSellable = (yuan: number | string) => Number(yuan) <= 999999.99

/** The limits of a card that holds services; what is left empty does not limit. */
const MANY = 999999

export function onceFault(once: string | number) {
  if (once !== '' && Number(once) < 1) return '单次限额必须大于0'
  if (Number(once) > MANY) return '单次限额不超过999999'
}

export function dayFault(day: string | number, once: string | number) {
  if (day === '') return
  if (Number(day) < 1) return '单日限额必须大于0'
  if (Number(day) > MANY) return '单日限额不超过999999'
  if (Number(day) < Number(once)) return '单日限额不小于单次限额'
}
