/*
 * Words the conditions of a coupon for display. termsOf gathers lines from validity, rules and
 * thresholdText under fixed headings and drops what is empty, while allianceLines gives a flat
 * list about issuer, distributor and costs. Optional lines are written as empty arrays or texts,
 * which a later flat or filter removes.
 */
import { formatDate } from '@/core/date'
import { getExpireByDay } from '@/core/text'
import { USE_LIMITS } from './draft'
import { thresholdText } from './face'
import type { CouponTerms, MemberCoupon } from './types'

type Terms = Partial<CouponTerms>

const START_TYPES = ['领券后立即生效', '领券后第二天生效']

const day = (time: unknown) => formatDate(Number(time), 'yyyy/MM/dd')

/**
 * A period counted from the receipt outranks the dates. Without it an end of 0 or none gives no
 * line, but -1 passes as truthy and reads as for ever; a start that is not positive is left out.
 */
function validity({ expireDays }: Terms, start: unknown, end: unknown) {
  if (expireDays) return [`有效期：${getExpireByDay(expireDays)}`]
  if (!end) return []
  return [`有效期：${Number(start) > 0 ? `${day(start)}-` : ''}${Number(end) > 0 ? day(end) : '永久有效'}`]
}

function rules({ useWithCard, useBuyCard, expandMoney, maxExpandMoney, canUseLimit, limitNum }: Terms) {
  const uses = [useWithCard ? '可与储值卡同时使用' : [], useBuyCard ? '购卡可用' : []].flat()
  const lines = [
    uses.length ? `适用类型：${uses.join('并且')}` : [],
    Number(expandMoney) ? `膨胀面值：${expandMoney}` : [],
    Number(maxExpandMoney) ? `最大膨胀金额：${maxExpandMoney}` : [],
  ].flat()
  // An empty limitNum becomes 0 and counts as no limit.
  const limited = Number(limitNum) > 0
  // That there is no limit is worth a line only beside other rules.
  if (!canUseLimit || !(limited || lines.length)) return lines
  const period = USE_LIMITS.find(({ value }) => value === canUseLimit)?.text ?? ''
  return [...lines, `使用频率限制：每位顾客${period}${limited ? `可用${limitNum}张` : '不限量'}`]
}

/** The conditions of a coupon under their headings; those without a line are left out. */
export function termsOf(coupon: Terms, start: unknown, end: unknown) {
  const { enoughNum, expireDays, useStartType } = coupon
  // The order of the keys is the order of the headings. When a coupon takes effect is told only
  // beside expireDays, and useStartType is the index into START_TYPES.
  const sections = {
    使用条件: [thresholdText(enoughNum)],
    有效期限: validity(coupon, start, end),
    生效时间: [(expireDays && START_TYPES[useStartType!]) || ''],
    使用规则: rules(coupon),
  }
  // Empty lines must go first, since a section holding only '' would otherwise keep its heading.
  return Object.entries(sections)
    .map(([title, lines]) => ({ title, lines: lines.filter(Boolean) }))
    .filter(({ lines }) => lines.length)
}

type AllianceTerms = Pick<
  MemberCoupon,
  'provideTenantName' | 'receiveTenantName' | 'provideTime' | 'receiveTime' | 'newKickback' | 'oldKickback'
>

/** Who issued an alliance coupon, who handed it out, and what its use costs the issuer. */
export function allianceLines(coupon: AllianceTerms) {
  const { provideTenantName, receiveTenantName, provideTime, receiveTime, newKickback, oldKickback } = coupon
  // The two costs are always listed, with 0 where none is set; the other lines need their value.
  return [
    provideTenantName ? `发券方：${provideTenantName}` : [],
    receiveTenantName ? `收券方：${receiveTenantName}` : [],
    provideTime ? `创建时间：${formatDate(provideTime, 'yyyy-MM-dd')}` : [],
    receiveTime ? `领取时间：${formatDate(receiveTime, 'yyyy-MM-dd')}` : [],
    `新客核销：${newKickback || 0}元`,
    `老客核销：${oldKickback || 0}元`,
  ].flat()
}
