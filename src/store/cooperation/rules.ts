import { endOfDay, startOfDay } from '@/core/date'
import { isEmpty } from '@/core/text'
import { allianceLines, termsOf } from '@/store/coupon/terms'
import type { PickedCoupon } from '@/store/coupon/types'
import type {
  KickbackQuery,
  KickbackSide,
  KickbackState,
  KickbackStatistics,
  PartnerCoupon,
  PartnerCouponLine,
} from './types'

/* The invitation */

export const newLine = (lines: PartnerCouponLine[]): PartnerCouponLine => ({
  cooperationId: Math.max(0, ...lines.map(({ cooperationId }) => cooperationId)) + 1,
  couponName: '',
  couponId: '',
  id: '',
  num: '',
  oldKickback: '',
  newKickback: '',
  refundKickback: true,
})

/** What a picked coupon fills in; a number that was typed stays. */
export const pickedFor = (
  { num }: PartnerCouponLine,
  { id, couponName, stock, receiveNum }: PickedCoupon,
): Partial<PartnerCouponLine> => ({ id, couponId: id, couponName, MAXNum: stock, num: num || receiveNum })

const isAmount = (value: number | string) => !isEmpty(value) && Number(value) >= 0

/** What the first incomplete batch lacks. */
export function invitationFault(lines: PartnerCouponLine[]) {
  for (const [at, { couponName, num, oldKickback, newKickback }] of lines.entries()) {
    const name = `联盟券${at + 1}`
    if (!couponName) return `请选择${name}的优惠券`
    if (isEmpty(num)) return `请填写${name}的库存数量`
    if (!(Number(num) > 0)) return `请填写${name}的库存数量不能小于0`
    if (!isAmount(oldKickback)) return `请填写${name}的老客核销返佣`
    if (!isAmount(newKickback)) return `请填写${name}的新客核销返佣`
  }
}

/** What holds for a batch, under headings, with what both enterprises have agreed. */
export function partnerTerms(coupon: PartnerCoupon) {
  const { useStartMillisecond, useEndMillisecond, provideTime, tenantName, refundKickback } = coupon
  const terms = termsOf(coupon, useStartMillisecond, useEndMillisecond).map(({ title, lines }) => ({
    title,
    lines: lines.map(line => line.replace('每位顾客每周', '每位顾客周')),
  }))
  if (!provideTime) return terms
  const agreed = allianceLines({ ...coupon, provideTenantName: tenantName })
  return [...terms, { title: '联盟信息', lines: [...agreed, `订单退款佣金是否退还：${refundKickback ? '是' : '否'}`] }]
}

/* Kickbacks */

/** The one step that each side takes: its word, and the state before and after it. */
export const STEPS = {
  pay: { verb: '支付', from: 'un_settle', to: 'un_confirm' },
  collect: { verb: '确认', from: 'un_confirm', to: 'complete' },
} as const satisfies Record<KickbackSide, { verb: string; from: KickbackState; to: KickbackState }>

/** What a settlement's state has become by the times that came with its records. It never goes back. */
export function stateSince(state: KickbackState, { payTime, confirmTime }: Partial<KickbackStatistics>): KickbackState {
  if (confirmTime) return 'complete'
  return payTime && state === 'un_settle' ? 'un_confirm' : state
}

/** How far a settlement is, as its own screen words it. */
export function progressOf(state: KickbackState, side: KickbackSide) {
  if (state === 'un_settle') return '待支付'
  return state === 'un_confirm' ? '待确认' : `已${STEPS[side].verb}`
}

/** What stands where the button is once this side has nothing to do. */
export function doneText(state: KickbackState, side: KickbackSide) {
  if (state === 'complete') return '已完成'
  return side === 'pay' ? '已支付' : ''
}

/** Days are "yyyy-MM-dd", or empty. */
export const noFilter = () => ({
  payStartTime: '',
  payEndTime: '',
  confirmStartTime: '',
  confirmEndTime: '',
  tenantName: '',
})

export function kickbackQuery(type: KickbackSide, filter: ReturnType<typeof noFilter>): KickbackQuery {
  const { payStartTime, payEndTime, confirmStartTime, confirmEndTime, tenantName } = filter
  return {
    type,
    payStartTime: payStartTime && startOfDay(payStartTime),
    payEndTime: payEndTime && endOfDay(payEndTime),
    confirmStartTime: confirmStartTime && startOfDay(confirmStartTime),
    confirmEndTime: confirmEndTime && endOfDay(confirmEndTime),
    tenantName,
  }
}
