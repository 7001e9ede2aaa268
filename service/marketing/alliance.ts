import { minus, plus } from '@/core/money'
import type { KickbackState } from '@/store/cooperation/types'
import { add, remove, table } from '../core/data'
import { everywhere, heldCoupons, watchAlliance, type HeldCoupon } from '../coupons/coupons'

/*
 * Whoever issues an alliance coupon owes a kickback to the ally who has handed it out, as soon as it is used. What one
 * enterprise owes another is settled from time to time: paid by one, confirmed by the other.
 */

/** One coupon that was used; with less than nothing, one whose bill was refunded. */
export interface Kickback {
  id: string
  settlementId: string
  couponId: string
  memberId: string
  /** The customer was new to the issuer. */
  isNew: boolean
  isRefund?: boolean
  money: number
  createdDate: number
}

export interface Settlement {
  id: string
  fromTenantId: string
  toTenantId: string
  payTime?: number
  confirmTime?: number
}

export const kickbacks = table<Kickback>('kickbacks')
export const settlements = table<Settlement>('kickbackSettlements')

export const stateOf = ({ payTime, confirmTime }: Settlement): KickbackState =>
  confirmTime ? 'complete' : payTime ? 'un_confirm' : 'un_settle'

export const sumOf = (rows: Kickback[]) => plus(...rows.map(({ money }) => money))

/** Where a kickback belongs that arises now. */
function openSettlement(fromTenantId: string, toTenantId: string) {
  const open = settlements.find(
    row => row.fromTenantId === fromTenantId && row.toTenantId === toTenantId && !row.payTime,
  )
  return open ?? add(settlements, { fromTenantId, toTenantId })
}

/** A customer is new until she has paid a bill or used a coupon at the issuer's. */
const isNewTo = (tenantId: string, coupon: HeldCoupon) =>
  !everywhere(coupon.memberId).some(
    ({ id, tenantId: owner, visits }) =>
      (owner === tenantId && visits.length) ||
      heldCoupons.some(one => one !== coupon && one.memberId === id && one.tenantId === tenantId && one.usedDate),
  )

watchAlliance({
  used(coupon, { tenantId, alliance }) {
    const isNew = isNewTo(tenantId, coupon)
    add(kickbacks, {
      settlementId: openSettlement(tenantId, alliance!.tenantId!).id,
      couponId: coupon.id,
      memberId: coupon.memberId,
      isNew,
      money: isNew ? alliance!.newKickback : alliance!.oldKickback,
      createdDate: coupon.usedDate!,
    })
  },
  returned({ id: couponId }, { tenantId, alliance }, wasPaid) {
    const { id: settlementId } = openSettlement(tenantId, alliance!.tenantId!)
    const owed = kickbacks.filter(row => row.couponId === couponId && !row.isRefund).pop()
    if (!owed) return
    // A bill that nobody has paid was none.
    if (!wasPaid && owed.settlementId === settlementId) return remove(kickbacks, row => row === owed)
    if (wasPaid && !alliance!.refundKickback) return
    const { memberId, isNew, money } = owed
    const refund = { isRefund: true, money: minus(0, money), createdDate: Date.now() }
    add(kickbacks, { settlementId, couponId, memberId, isNew, ...refund })
  },
})

/**
 * Pays what had come up to `time`, and answers the settlement of that: a new one when more has come since, which stays
 * open in the old one.
 */
export function pay(open: Settlement, time: number) {
  const { id, fromTenantId, toTenantId } = open
  const rows = kickbacks.filter(({ settlementId }) => settlementId === id)
  const due = rows.filter(({ createdDate }) => createdDate <= time)
  const paid = due.length < rows.length ? add(settlements, { fromTenantId, toTenantId }) : open
  for (const row of due) row.settlementId = paid.id
  paid.payTime = Date.now()
  return paid
}
