import type { CouponBagInfo, ReceiveChannel } from '@/store/couponBag/types'
import { add, own, table } from './core/data'
import { definitionOf, issue } from './coupons'
import type { Session } from './people'

/** A bag as it was made. What follows from its coupons and receipts is counted when it is asked for. */
export interface Bag extends Omit<
  CouponBagInfo,
  'couponBagId' | 'coupons' | 'totalNum' | 'receiveCount' | `${string}Count`
> {
  id: string
  tenantId: string
  createdDate: number
  contents: { couponDefineId: string; receiveNum: number }[]
  deleted?: boolean
}

/** A set of a bag that a member received. */
export interface Receipt {
  id: string
  tenantId: string
  couponBagId: string
  memberId: string
  channelType: ReceiveChannel
  createdDate: number
}

export const bags = table<Bag>('couponBags')
export const receipts = table<Receipt>('couponBagReceipts')

/** Gives a member one set of a bag; false when the bag, or one of its coupons, has run out. */
export function giveBag(session: Pick<Session, 'tenant'>, memberId: string, bagId: string, channel: ReceiveChannel) {
  const bag = own(bags, bagId, session)
  const coupons = bag.contents.map(entry => ({ define: definitionOf(entry), count: entry.receiveNum }))
  if (bag.stock < 1 || coupons.some(({ define, count }) => define.stock !== undefined && define.stock < count))
    return false

  bag.stock--
  const receipt = add(receipts, {
    tenantId: bag.tenantId,
    couponBagId: bag.id,
    memberId,
    channelType: channel,
    createdDate: Date.now(),
  })
  for (const { define, count } of coupons)
    for (let at = 0; at < count; at++) issue(define, memberId, { receiptId: receipt.id })
  return true
}
