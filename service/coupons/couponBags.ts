import type { CouponKind } from '@/store/coupon/types'
import type { CouponBagInfo, ReceiveChannel } from '@/store/couponBag/types'
import { add, remove, table } from '../core/data'
import { isLaunched } from './campaigns'
import { definitionOf, heldCoupons, issue, type HeldCoupon } from './coupons'

type Made = 'couponBagName' | 'originalPrice' | 'price' | 'stock' | 'receiveNumber' | 'state' | 'launchMall'
type Pictures = 'bagImgs' | 'swiperImages' | 'detailImgs' | 'shareTitle' | 'shareImg' | 'poster'

/** A bag as it was made. What follows from its coupons and receipts is counted when it is asked for. */
export interface Bag extends Pick<CouponBagInfo, Made | Pictures> {
  id: string
  tenantId: string
  createdDate: number
  contents: { couponDefineId: string; receiveNum: number }[]
  /** The picture with the code by which customers receive the bag, once it was asked for. */
  codePicture?: string
  deleted?: boolean
}

/** A look at a bag, in a chat or in the mall. */
export interface View {
  tenantId: string
  couponBagId: string
  channelType: ReceiveChannel
  createdDate: number
}

/** A set of a bag that a member received. */
interface Receipt extends View {
  id: string
  memberId: string
}

export const bags = table<Bag>('couponBags')
export const receipts = table<Receipt>('couponBagReceipts')
export const views = table<View>('couponBagViews')

/* Giving */

/** One set for a member, or nothing when the bag or one of its coupons has run out. */
export function receive(
  bag: Bag,
  memberId: string,
  channelType: ReceiveChannel,
  createdDate = Date.now(),
  terms: Pick<HeldCoupon, 'useEndTime' | 'shopIds'> = {},
) {
  const coupons = bag.contents.map(entry => ({ define: definitionOf(entry), count: entry.receiveNum }))
  if (bag.stock < 1 || coupons.some(({ define, count }) => define.stock !== undefined && define.stock < count)) return

  bag.stock--
  const view = { tenantId: bag.tenantId, couponBagId: bag.id, channelType, createdDate }
  views.push(view)
  const receipt = add(receipts, { ...view, memberId })
  for (const { define, count } of coupons) {
    // A campaign names its own enterprise's shops, where an ally's coupon is of no use.
    const shopIds = define.tenantId === bag.tenantId ? terms.shopIds : undefined
    for (let at = 0; at < count; at++)
      issue(define, memberId, { ...terms, shopIds, receiptId: receipt.id, receiveTime: createdDate })
  }
  return receipt
}

/** Takes a set back, with those of its coupons that have been used. */
export function takeBag(receiptId: string) {
  const receipt = receipts.find(({ id }) => id === receiptId)
  const bag = bags.find(({ id }) => id === receipt?.couponBagId)
  if (bag) bag.stock++
  for (const coupon of heldCoupons.filter(coupon => coupon.receiptId === receiptId)) coupon.mark = 'del'
  remove(receipts, one => one === receipt)
}

/* Lists and details */

export const ofBag = (bag: Bag) => receipts.filter(({ couponBagId }) => couponBagId === bag.id)

export function bagInfo(bag: Bag): CouponBagInfo {
  const coupons = bag.contents.map(entry => ({ ...definitionOf(entry), receiveNum: entry.receiveNum }))
  const countOf = (kind?: CouponKind) =>
    coupons
      .filter(({ discountType }) => !kind || discountType === kind)
      .reduce((sum, { receiveNum }) => sum + receiveNum, 0)
  const ends = coupons.flatMap(({ useEndMillisecond }) => Number(useEndMillisecond) || [])
  const received = ofBag(bag).length
  return {
    ...bag,
    couponBagId: bag.id,
    launchVideo: isLaunched(bag.id, 'video'),
    launchCollage: isLaunched(bag.id, 'collage'),
    totalNum: bag.stock + received,
    receiveCount: received,
    couponBagViews: views.filter(({ couponBagId }) => couponBagId === bag.id).length,
    counponCount: countOf(),
    fullCount: countOf('FULL'),
    disContCount: countOf('DISCOUNT'),
    offSetCount: countOf('OFFSET'),
    expandCount: countOf('EXPAND'),
    coupons,
    couponLeastEndTime: ends.length ? Math.min(...ends) : undefined,
  }
}
