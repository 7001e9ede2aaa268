/*
 * Serves the calls with which one enterprise invites another to hand out its coupons, and with
 * which the two settle the kickbacks that follow. An invitation is one row plus a batch of coupons
 * per line, tied together by alliance.shareId; receiving it writes the ally's id into the batches.
 * Kickbacks are grouped by settlement, which paying moves from un_settle to un_confirm and
 * confirming to complete. Amounts are summed from the kickback rows at each request.
 */
import { COUPON_KINDS } from '@/store/coupon/face'
import { invitationFault } from '@/store/cooperation/rules'
import type {
  KickbackRecord,
  KickbackSide,
  PartnerCoupon,
  PartnerCouponLine,
  PartnerKickback,
  PartnerShareDetail,
} from '@/store/cooperation/types'
import { tenants, type Session } from '../account/people'
import { get, getPage, post } from '../api'
import { mentions, newestFirst, newId, own, table } from '../core/data'
import { figure, filled, flag, list, number, oneOf, text } from '../core/fields'
import { refuse } from '../core/refusal'
import {
  allianceTerms,
  couponOf,
  definitionOf,
  held,
  heldCoupons,
  issuedCoupons,
  makeForAlly,
  type IssuedCoupon,
} from '../coupons/coupons'
import { members } from '../members/members'
import { kickbacks, pay, settlements, stateOf, sumOf, type Kickback, type Settlement } from './alliance'

const settles = { right: '3070' }

const tenantOf = (wanted: string) => tenants.find(({ id }) => id === wanted)

/* Invitations, each with a batch for every coupon in it */

interface Invitation {
  id: string
  tenantId: string
  remark: string
}
const invitations = table<Invitation>('allianceInvitations')

/**
 * Shows a batch as the asking enterprise sees it: 'provide' if it issued the coupons, else
 * 'receive'. The three counts come from heldCoupons on every call. The define must have an
 * alliance, which the code asserts.
 */
function partnerCoupon(define: IssuedCoupon, { tenant }: Session): PartnerCoupon {
  const { id, tenantId, shopIds: _, alliance, ...terms } = define
  const coupons = heldCoupons.filter(({ couponDefineId }) => couponDefineId === id)
  const issuer = tenantOf(tenantId)
  return {
    ...terms,
    ...(allianceTerms(define) as Pick<PartnerCoupon, 'provideTime' | 'newKickback' | 'oldKickback'>),
    id,
    partnerCouponId: id,
    shareId: alliance!.shareId,
    type: tenantId === tenant.id ? 'provide' : 'receive',
    count: alliance!.count,
    receiveNum: coupons.length,
    writeOffNum: coupons.filter(({ usedDate }) => usedDate).length,
    transferNum: coupons.filter(({ fromMemberId }) => fromMemberId).length,
    refundKickback: alliance!.refundKickback,
    tenantName: issuer?.tenantName,
    tenantLogo: issuer?.logo,
  }
}

getPage('/api/queryPartnerCouponByPage', { fields: { type: text } }, ({ type }, session) => {
  const { id } = session.tenant
  // Until an ally's id stands in alliance.tenantId, the batch matches its issuer alone. Filtering
  // by type has to follow partnerCoupon, which derives the type.
  return issuedCoupons
    .filter(({ tenantId, alliance, deleted }) => alliance && !deleted && [tenantId, alliance.tenantId].includes(id))
    .map(define => partnerCoupon(define, session))
    .filter(row => !type || row.type === type)
    .sort((one, other) => other.provideTime - one.provideTime)
})
get('/api/queryPartnerCouponDetail', { fields: { partnerCouponId: filled } }, ({ partnerCouponId }, session) => ({
  couponInfo: partnerCoupon(couponOf(partnerCouponId, session), session),
}))

post(
  '/api/createPartnerCoupon',
  {
    ...settles,
    fields: {
      couponList: list({
        couponId: filled,
        couponName: text,
        num: number,
        newKickback: number,
        oldKickback: number,
        refundKickback: flag,
      }),
      remark: text,
    },
  },
  ({ couponList, remark }, session) => {
    const fault = invitationFault(couponList as PartnerCouponLine[])
    if (fault || !couponList.length) refuse(fault ?? '请添加礼券')
    // Done before the first write, so that a lookup that throws leaves no invitation without
    // batches. The order of couponList is kept, which is why defines[at] below fits its line.
    const defines = couponList.map(({ couponId }) => own(issuedCoupons, couponId, session))
    const shareId = newId()
    invitations.push({ id: shareId, tenantId: session.tenant.id, remark })
    for (const [at, { num: count, newKickback, oldKickback, refundKickback }] of couponList.entries())
      makeForAlly(defines[at], { shareId, count, newKickback, oldKickback, refundKickback })
    return shareId
  },
)
post('/api/deletePartnerCoupon/', { ...settles, fields: { id: filled } }, ({ id }, session) => {
  const define = own(issuedCoupons, id, session)
  // Once received, a batch can no longer be withdrawn here. Before that it is merely flagged, and
  // the list above and batchesOf pass over flagged rows.
  if (!define.alliance || define.alliance.receiveTime) refuse('该联盟券已被领取，不能删除')
  define.deleted = true
})

const batchesOf = (shareId: string) =>
  issuedCoupons.filter(({ alliance, deleted }) => alliance?.shareId === shareId && !deleted)
/**
 * An invitation holds as long as one batch is left. Of two batches, deleting one keeps it open;
 * deleting the other makes this refuse, though the row in invitations stays.
 */
const invitationCalled = (shareId: string) =>
  invitations.find(({ id }) => id === shareId && batchesOf(id).length) ?? refuse('该邀请不存在或已失效')

get('/api/queryPartnerShareDetail', { fields: { shareId: filled } }, ({ shareId }): PartnerShareDetail => {
  const { tenantId, remark } = invitationCalled(shareId)
  return {
    shareInfo: { tenantName: tenantOf(tenantId)!.tenantName, remark },
    couponList: batchesOf(shareId).map(define => {
      const { couponName, discountType, faceValue, expireDays, useEndMillisecond, alliance } = define
      const { count: num, newKickback, oldKickback } = alliance!
      return {
        couponName,
        discountType,
        discountTypeName: COUPON_KINDS[discountType],
        faceValue,
        expireDays,
        useEndMillisecond,
        num,
        newKickback,
        oldKickback,
      }
    }),
  }
})
post(
  '/api/receivePartnerShare',
  { fields: { partnerTenantId: filled, shareId: filled } },
  ({ partnerTenantId, shareId }, { tenant }) => {
    const { tenantId } = invitationCalled(shareId)
    if (tenantId !== partnerTenantId) refuse('该邀请不存在或已失效')
    if (tenantId === tenant.id) refuse('不能领取自己发出的联盟券')
    const batches = batchesOf(shareId)
    // An invitation is received whole or not at all. The checks come before the loop, which names
    // the ally in every remaining batch; openSettlement later needs that tenantId to know whom a
    // kickback is owed to.
    if (batches.some(({ alliance }) => alliance!.receiveTime)) refuse('该联盟券已被领取')
    for (const { alliance } of batches) Object.assign(alliance!, { tenantId: tenant.id, receiveTime: Date.now() })
  },
)

/* Settlements */

const SIDES = { pay: 'fromTenantId', collect: 'toTenantId' } as const
const side = oneOf<KickbackSide>('pay', 'collect')

const ofSide = (type: KickbackSide, { tenant }: Session) => settlements.filter(row => row[SIDES[type]] === tenant.id)
const rowsOf = ({ id }: Settlement, time = Infinity) =>
  kickbacks.filter(({ settlementId, createdDate }) => settlementId === id && createdDate <= time)

/**
 * Names the other party: for 'pay' the one that gets the money, for 'collect' the one that owes
 * it. Refunds lower money but not times: two uses at 5 and a refund of -5 give times 2 and money
 * 5.
 */
function partnerKickback(settlement: Settlement, type: KickbackSide): PartnerKickback {
  const { id, fromTenantId: fromTenantid, toTenantId, payTime, confirmTime } = settlement
  const { tenantName = '', logo: tenantLogo } = tenantOf(type === 'pay' ? toTenantId : fromTenantid) ?? {}
  const rows = rowsOf(settlement)
  const times = rows.filter(({ isRefund }) => !isRefund).length
  const money = sumOf(rows)
  const state = stateOf(settlement)
  return { id, tenantName, tenantLogo, times, money, state, toTenantId, fromTenantid, payTime, confirmTime }
}

/**
 * A bound of 0 is open, and with both at 0 even a missing time passes. From 100 to 0 lets 150
 * through, but neither 90 nor undefined.
 */
const within = (time: number | undefined, from: number, to: number) =>
  (!from && !to) || (!!time && time >= from && (!to || time <= to))

getPage(
  '/api/queryPartnerKickbackData',
  {
    fields: {
      type: side,
      payStartTime: figure,
      payEndTime: figure,
      confirmStartTime: figure,
      confirmEndTime: figure,
      tenantName: text,
    },
  },
  ({ type, payStartTime, payEndTime, confirmStartTime, confirmEndTime, tenantName }, session) => {
    // A settlement can be empty, for instance after its one kickback was removed again, and is
    // then left out. The totals are summed from this list, so the dates and name searched for do
    // not change them.
    const all = ofSide(type, session).filter(settlement => rowsOf(settlement).length)
    const sum = (state?: string) =>
      sumOf(all.filter(row => !state || stateOf(row) === state).flatMap(row => rowsOf(row)))
    // Unpaid settlements count as Infinity and come first, then the latest payment. Two unpaid
    // ones give Infinity - Infinity, which is NaN, and || 0 makes that a tie.
    return {
      rows: all
        .map(row => partnerKickback(row, type))
        .filter(row => within(row.payTime, payStartTime, payEndTime))
        .filter(row => within(row.confirmTime, confirmStartTime, confirmEndTime))
        .filter(row => mentions(tenantName, row.tenantName))
        .sort((one, other) => (other.payTime ?? Infinity) - (one.payTime ?? Infinity) || 0),
      totals: {
        total: sum(),
        unSettle: sum('un_settle'),
        unConfirm: sum('un_confirm'),
        complete: sum('complete'),
        currentTime: Date.now(),
      },
    }
  },
)

/**
 * The coupon's terms are spread first, so that the kickback's own id and money win over fields of
 * the same name. A member who is not found leaves name and avatar undefined.
 */
function kickbackRecord({ id, couponId, memberId, isNew: singkek, money, createdDate }: Kickback): KickbackRecord {
  const { memberName, avatar } = members.find(member => member.id === memberId) ?? {}
  return { ...definitionOf(held(couponId)), id, memberName, avatar, singkek, money, writeOffTime: createdDate }
}

getPage(
  '/api/queryPartnerKickbackDetail',
  { fields: { type: side, settleId: filled, partnerTenantId: filled, time: number } },
  ({ type, settleId, partnerTenantId, time }, session) => {
    const settlement = ofSide(type, session).find(({ id }) => id === settleId) ?? refuse('该结算记录不存在')
    if (![settlement.fromTenantId, settlement.toTenantId].includes(partnerTenantId)) refuse('该结算记录不存在')
    // An unpaid settlement still grows, so it is cut at the caller's time. A paid one is shown
    // whole, as undefined brings in rowsOf's default of Infinity.
    const rows = rowsOf(settlement, settlement.payTime ? undefined : time)
    const of = (isNew: boolean) => rows.filter(row => row.isNew === isNew)
    const count = (isNew: boolean, isRefund: boolean) => of(isNew).filter(row => !!row.isRefund === isRefund).length
    return {
      rows: rows.sort(newestFirst),
      shown: page => (page as Kickback[]).map(kickbackRecord),
      totals: {
        oldKickbackMoney: sumOf(of(false)),
        oldWriteOffCount: count(false, false),
        oldRefCount: count(false, true),
        newKickbackMoney: sumOf(of(true)),
        newWriteOffCount: count(true, false),
        newRefCount: count(true, true),
        kickbackMoney: sumOf(rows),
        payTime: settlement.payTime,
        confirmTime: settlement.confirmTime,
      },
    }
  },
)

const request = { type: oneOf('one', 'all'), recordId: text, money: number, time: number }
const CHANGED = '佣金金额已变动，请刷新后重试'

post('/api/payPartnerCouponKickback', { ...settles, fields: request }, ({ type, recordId, money, time }, session) => {
  // Kickbacks that arose after time are left out here and in the sum, so they cannot slip into the
  // payment. With 'all', recordId is disregarded.
  const open = ofSide('pay', session)
    .filter(row => !row.payTime && (type === 'all' || row.id === recordId))
    .filter(row => rowsOf(row, time).length)
  if (!open.length) refuse('该佣金已支付，请刷新后查看')
  // Compared before anything is paid: if the caller says 30 and a kickback of 10 has been removed
  // meanwhile, 20 differs and she has to reload.
  if (sumOf(open.flatMap(row => rowsOf(row, time))) !== money) refuse(CHANGED)
  // Every open settlement is paid, though the answer holds the first id alone. It may differ from
  // recordId, because pay moves the due rows to a new settlement when later ones remain.
  const [{ id }] = open.map(row => pay(row, time))
  return { id }
})
post(
  '/api/confirmPartnerCouponKickback',
  { ...settles, fields: request },
  ({ type, recordId, money, time }, session) => {
    // With 'all', a payment made after time waits for another confirmation; otherwise recordId
    // decides and time plays no part. The state un_confirm implies a payTime, which the ! relies
    // on.
    const paid = ofSide('collect', session)
      .filter(row => stateOf(row) === 'un_confirm')
      .filter(row => (type === 'all' ? row.payTime! <= time : row.id === recordId))
    if (!paid.length) refuse('该佣金已确认，请刷新后查看')
    if (sumOf(paid.flatMap(row => rowsOf(row))) !== money) refuse(CHANGED)
    for (const row of paid) row.confirmTime = Date.now()
  },
)
