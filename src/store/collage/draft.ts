import { idsOf, isUploading, tilesOf, type PictureTile } from '@/core/tiles'
import { isWithinLength } from '@/core/validate'
import type { CouponBagInfo } from '@/store/couponBag/types'
import type { CollageGoodsDetail, CollageGoodsForm } from './types'

/** A count that may be left open. */
export interface Limit {
  isSet: boolean
  value: string | number
}

/** Goods while they are made or changed: what is typed stays text. */
export const newGoods = () => ({
  id: '',
  /** What it sells. */
  bag: {} as Partial<CouponBagInfo>,
  /** They may or may not have been saved. */
  isSent: false,
  title: '',
  description: '',
  oriPrice: '' as string | number,
  collagePrice: '' as string | number,
  shareTitle: '',
  shopList: [] as string[],
  share: [] as PictureTile[],
  poster: [] as PictureTile[],
  swipers: [] as PictureTile[],
  details: [] as PictureTile[],
  activityStartTime: undefined as number | undefined,
  activityEndTime: undefined as number | undefined,
  autoCollage: false,
  stock: '' as string | number,
  validityEndTime: undefined as number | undefined,
  collageMemberNum: 2,
  /** Somebody has bought already: the groups keep their size. */
  isSold: false,
  /** Groups, hours for each, and sets for each buyer. */
  groups: { isSet: false, value: '' } as Limit,
  hours: { isSet: false, value: '' } as Limit,
  orders: { isSet: true, value: 1 } as Limit,
})
export type GoodsDraft = ReturnType<typeof newGoods>

const single = (id?: string): PictureTile[] => (id ? [{ id }] : [])

/** What a picked bag brings along goes over what was typed, also where the bag has nothing. */
export const takeBag = (goods: GoodsDraft, bag: Partial<CouponBagInfo>) =>
  Object.assign(goods, {
    bag,
    oriPrice: bag.originalPrice ?? '',
    collagePrice: bag.price ?? '',
    orders: { ...goods.orders, value: bag.receiveNumber || 1 },
    shareTitle: bag.shareTitle ?? '',
    share: single(bag.shareImg),
    stock: bag.stock ?? '',
    poster: single(bag.poster),
    details: tilesOf(bag.detailImgs),
    swipers: tilesOf(bag.swiperImages),
  })

const limitOf = (stored: number, unset: string | number = ''): Limit =>
  stored === -1 ? { isSet: false, value: unset } : { isSet: true, value: stored }

export const draftOf = (
  stored: CollageGoodsDetail,
  shops: { shopId: string }[],
  bag: Partial<CouponBagInfo>,
): GoodsDraft => ({
  id: stored.id,
  bag,
  isSent: false,
  title: stored.title,
  description: stored.description ?? '',
  oriPrice: stored.price,
  collagePrice: stored.collage_price,
  shareTitle: stored.share_title ?? '',
  shopList: shops.map(({ shopId }) => shopId),
  share: single(stored.share_img),
  poster: single(stored.poster),
  swipers: (stored.swiperImgs ?? []).map(({ id, type }) => ({ id, type })),
  details: tilesOf(stored.detail_images),
  activityStartTime: stored.activity_start_time,
  activityEndTime: stored.activity_end_time,
  autoCollage: stored.auto_collage,
  stock: stored.stock,
  validityEndTime: stored.validity_end_time || undefined,
  collageMemberNum: stored.collage_member_num,
  isSold: stored.hasCount > 0,
  groups: limitOf(stored.max_collage_num),
  hours: limitOf(stored.no_collage_time_num),
  orders: limitOf(stored.limit_order_num, 1),
})

/** Why goods whose fields are right cannot be saved yet. */
export function saveRefusal({ shopList, activityStartTime, activityEndTime, ...pictures }: GoodsDraft) {
  if (!shopList.length) return '请选择可用门店'
  if (!activityStartTime || !activityEndTime) return NO_TIME
  if (activityEndTime < activityStartTime) return '拼团活动结束时间不能小于拼团活动开始时间'
  if (isUploading(pictures.share, pictures.poster, pictures.swipers, pictures.details))
    return '请等待图片全部上传完毕后再进行保存！'
}
export const NO_TIME = '请填写拼团活动时间'

const limited = ({ isSet, value }: Limit) => (isSet ? Number(value) : -1)

export const goodsForm = (goods: GoodsDraft): CollageGoodsForm => ({
  ...(goods.id && { id: goods.id }),
  title: goods.title,
  description: goods.description,
  stock: Number(goods.stock),
  oriPrice: String(goods.oriPrice),
  collagePrice: String(goods.collagePrice),
  limitOrderNum: limited(goods.orders),
  activityEndTime: goods.activityEndTime!,
  activityStartTime: goods.activityStartTime!,
  collageMemberNum: goods.collageMemberNum,
  autoCollage: goods.id ? String(goods.autoCollage) : goods.autoCollage,
  regimentalCommanderFree: false,
  couponBagId: goods.bag.couponBagId!,
  shareTitle: goods.shareTitle,
  shareImg: idsOf(goods.share),
  poster: idsOf(goods.poster),
  validityEndTime: goods.validityEndTime ?? '',
  maxCollageNum: limited(goods.groups),
  noCollageTimeNum: limited(goods.hours),
  detailImages: idsOf(goods.details),
  swiperImages: idsOf(goods.swipers),
  shopList: [...goods.shopList],
})

/* Rules of single fields; an empty one is spoken of by others. */

export function priceFault(price: string) {
  if (price === '') return
  if (!(Number(price) > 0)) return '商品价格必须大于0' // also a mere point
  if (Number(price) > 99_999.99) return '商品价格必须小于十万'
}

export const countFault = (name: string) => (count: string) => {
  if (!isWithinLength(count, 7)) return `${name}不能超出9999999`
  if (Number(count) <= 0) return `${name}必须大于0`
}

/** The coupons must outlive the campaign that sells them. */
export const validityFault = ({ validityEndTime, activityEndTime }: GoodsDraft) =>
  validityEndTime && activityEndTime && validityEndTime < activityEndTime
    ? '有效期截止时间必须大于拼团活动结束时间'
    : undefined
