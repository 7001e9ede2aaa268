import { minus, plus } from '@/core/money'
import { isAlipayPayCode, isWechatPayCode } from '@/core/validate'
import type { MemberCard } from '@/store/card/types'
import type { MemberCoupon } from '@/store/coupon/types'
import type { IntegralDeductInfo } from '@/store/integral/types'
import type { MemberInfo } from '@/store/member/types'
import type { OpenPayMode } from '@/store/shop/types'
import { discountLines, type Price } from './pricing'
import type { PayModeLine } from './types'

/* How a bill is paid. */

/** A bare amount as its keys are tapped: 7 characters with at most two decimals. */
export const formatterAmount = (keys: string) =>
  /^\d*\.?\d{0,2}/.exec(
    keys
      .replace(/[^\d.]/g, '')
      .replace(/^\./, '0.')
      .slice(0, 7),
  )![0]

/** One of several ways that pay together, with its share as it is typed. */
interface CombinedPayEntry {
  payMode: string
  payModeName: string
  payMoney: number | string
  icon?: string
}

/** What the payment sheet shows: one way, several to tick, or the shares of those that were ticked. */
export interface PayChoice {
  payCheckMode: 'radio-mode' | 'checkbox-mode' | 'checkbox-mode-input'
  /** The one way; empty until it is picked. */
  payMode: string
  payMoneyList: CombinedPayEntry[]
}

export const combined = (modes: OpenPayMode[]): CombinedPayEntry[] =>
  modes.map(({ id, modeName, icon }) => ({ payMode: id, payModeName: modeName, payMoney: '', icon }))

/** Why the payment cannot be taken like this; nothing when it can. */
export function payFault({ payCheckMode, payMode, payMoneyList }: PayChoice, payAmount: number) {
  if (payCheckMode === 'radio-mode') return payMode ? undefined : '请选择支付方式'
  if (plus(...payMoneyList.map(({ payMoney }) => payMoney)) !== payAmount) return '支付金额不正确'
}

/** What is collected, a line for each way. */
export const payLines = ({ payCheckMode, payMode, payMoneyList }: PayChoice, payAmount: number): PayModeLine[] =>
  payCheckMode === 'radio-mode'
    ? [{ payMode, payMoney: payAmount }]
    : payMoneyList
        .filter(({ payMoney }) => Number(payMoney) > 0)
        .map(({ payMode, payMoney }) => ({ payMode, payMoney }))

interface Payer {
  member?: MemberInfo | null
  card?: MemberCard | null
  coupon?: MemberCoupon | null
  points?: IntegralDeductInfo | null
}

/** Who a bill is for. */
export const payerOf = (member?: MemberInfo | null) => ({
  memberId: member?.id ?? '',
  rudoMemberId: member?.rudoMemberId ?? '',
  enjoyMemberPrice: !!member?.enjoyMemberPrice,
})

/** What every till sends of a payment: who pays, what lowers the bill, and the `lines` that are collected. */
export const paymentOf = (price: Price, { member, card, coupon, points }: Payer, lines: PayModeLine[]) => ({
  ...payerOf(member),
  chargeMoney: price.amount,
  realMoney: price.payAmount,
  useIntegral: price.useIntegral,
  deductMoney: price.deductMoney,
  isDeduct: price.deductMoney > 0,
  integralDeduct: points ?? null,
  cardId: card?.id ?? '',
  payModes: [...lines, ...discountLines(price)],
  ...(coupon &&
    price.couponMoney > 0 && {
      coupon: { couponId: coupon.id, payMode: 'coupon' as const, payMoney: price.couponMoney },
    }),
})

/** Guests who pay nothing use neither points nor card nor coupon. */
export const NO_PAYMENT = {
  useIntegral: 0,
  deductMoney: 0,
  isDeduct: false,
  integralDeduct: null,
  cardId: '',
  payModes: undefined,
  coupon: undefined,
}

/* Payment codes */

/** Why a customer's code cannot be charged in this way of paying; nothing when it may. */
export function codeFault(thirdType: string | undefined, code: string) {
  if (thirdType === 'wechat_micropay' && !isWechatPayCode(code)) return '支付码不符合微信付款码规范！'
  if (thirdType === 'ali_micropay' && !isAlipayPayCode(code)) return '支付码不符合支付宝付款码规范！'
}

/**
 * What is still to be collected online after `payMoney` has come in: the line of its own way goes first, what it brings
 * beyond that is taken off the others from the first on.
 */
export function leftToCollect(lines: PayModeLine[], payMode: string, payMoney: number | string): PayModeLine[] {
  const own = lines.find(line => line.payMode === payMode)
  if (!own) return []
  let left = Number(payMoney)
  const reduced = new Map<PayModeLine, number>()
  for (const line of [own, ...lines.filter(line => line !== own)]) {
    const taken = Math.min(Number(line.payMoney), left)
    reduced.set(line, minus(line.payMoney, taken))
    left = minus(left, taken)
  }
  return lines.flatMap(line => (reduced.get(line)! > 0 ? { ...line, payMoney: reduced.get(line)! } : []))
}
