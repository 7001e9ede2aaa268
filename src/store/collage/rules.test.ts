/*
 * Checks the pure functions behind group-buying orders and goods, without a store or a service.
 * Order rows run one order through the label, money, time, tone and title functions together, as
 * these may disagree on an order that bears two states. Goods tests start from a draft that can be
 * saved and change what matters, then follow stored goods into a draft and back out as a form.
 */
import { expect, it } from 'vitest'
import { draftOf, goodsForm, newGoods, priceFault, saveRefusal, takeBag, validityFault, type GoodsDraft } from './draft'
import { canDelete, moneyLabel, orderLabel, orderTime, orderTitle, orderTone } from './rules'
import type { CollageGoodsDetail, CollageOrder, ShelfState } from './types'

/**
 * The moments differ, so the number that comes back tells which field was picked. Of `refundApply`
 * only the first 13 characters are read as the time.
 */
const TIMES = { createdDate: 1, payDate: 2, outTime: 3, accedeTime: 4, refundApply: '1700000000000,买错了' }

// With REFUNDING over a deleted CANCEL, the label and time test REFUNDING first, while money, tone
// and title go by CANCEL. WAIT_JOIN decides the tone before any state, so even a refunded order
// stays 'warning'.
it.each<[Partial<CollageOrder>, string, string, string, number | undefined, string, string]>([
  [{ state: 'UN_PAID' }, '待支付', '需支付', '下单时间', 1, 'warning', '待支付'],
  [{ state: 'PAID', recordState: 'WAIT_JOIN' }, '待拼成', '已支付', '付款时间', 2, 'warning', '已支付'],
  [{ state: 'PAID', recordState: 'ACCEDE' }, '已拼成', '已支付', '拼成时间', 4, 'success', '已支付'],
  [{ state: 'VERIFICATION' }, '已拼成', '已支付', '拼成时间', 4, 'success', '已核销'],
  [{ state: 'REFUNDING' }, '退款中', '已支付', '申请退款时间', 1_700_000_000_000, 'accent', '申请退款'],
  [{ state: 'REFUNDING', refundApply: undefined }, '退款中', '已支付', '申请退款时间', undefined, 'accent', '申请退款'],
  [
    { state: 'REFUNDING', delPreState: 'CANCEL' },
    '退款中',
    '需支付',
    '申请退款时间',
    1_700_000_000_000,
    'quiet',
    '已取消',
  ],
  [{ state: 'PAID', delPreState: 'REFUND' }, '退款成功', '已退款', '退款时间', 3, 'quiet', '已支付'],
  [{ state: 'UN_PAID', delPreState: 'CANCEL' }, '已取消', '需支付', '下单时间', 1, 'quiet', '已取消'],
  [{ state: 'REFUND', recordState: 'WAIT_JOIN' }, '退款成功', '已退款', '退款时间', 3, 'warning', '已退款'],
])('an order %o is %s', (states, label, money, timeLabel, time, tone, title) => {
  const order = { ...TIMES, ...states } as CollageOrder
  expect([orderLabel(order), moneyLabel(order), ...orderTime(order)]).toEqual([label, money, timeLabel, time])
  expect([orderTone(order), orderTitle(order)]).toEqual([tone, title])
})

// Sold-out goods can be deleted under 'All' but not under their own tab.
it.each<[ShelfState | 'All', ShelfState, boolean]>([
  ['All', 'RACKING', false],
  ['All', 'SELL_OUT', true],
  ['SELL_OUT', 'SELL_OUT', false],
  ['SOLD_OUT', 'SOLD_OUT', true],
])('under %s, goods that are %s can be deleted: %s', (tab, state, can) => expect(canDelete(tab, state)).toBe(can))

/**
 * Texts without an offset are read as local time, so comparisons between them hold in whatever
 * zone the tests run.
 */
const at = (text: string) => new Date(text).getTime()
/**
 * `rest` comes last, so an explicit undefined also clears a default.
 */
const draft = (rest: Partial<GoodsDraft> = {}): GoodsDraft => ({
  ...newGoods(),
  shopList: ['s'],
  activityStartTime: at('2024-05-01T10:00'),
  activityEndTime: at('2024-05-31T20:00'),
  ...rest,
})

// An end of 1 is truthy: it passes the test for missing times and reaches the comparison with the
// start.
it.each<[string, Partial<GoodsDraft>, string | undefined]>([
  ['shops come before times', { shopList: [], activityEndTime: undefined }, '请选择可用门店'],
  ['no end', { activityEndTime: undefined }, '请填写拼团活动时间'],
  ['the end before the start', { activityEndTime: 1 }, '拼团活动结束时间不能小于拼团活动开始时间'],
  ['a picture on its way', { details: [{ key: 1 }] }, '请等待图片全部上传完毕后再进行保存！'],
  [
    'one that has failed holds nothing up',
    { details: [{ key: 1, failed: { path: 'a', size: 1, mediaType: 'image' } }] },
    undefined,
  ],
])('saving waits: %s', (_, rest, refusal) => expect(saveRefusal(draft(rest))).toBe(refusal))

it.each([
  ['', undefined],
  ['0', '商品价格必须大于0'],
  ['99999.99', undefined],
  ['100000', '商品价格必须小于十万'],
])('a price of "%s"', (price, fault) => expect(priceFault(price)).toBe(fault))

// Moments are compared, not days: the campaign ends at 20:00 on the 31st, so 23:59:59 that day is
// late enough.
it.each([
  ['2024-05-31T23:59:59', undefined],
  ['2024-05-30T23:59:59', '有效期截止时间必须大于拼团活动结束时间'],
])('coupons that end at %s, in a campaign until the 31st', (end, fault) =>
  expect(validityFault(draft({ validityEndTime: at(end) }))).toBe(fault),
)

it('a picked bag goes over what was typed, also with nothing', () => {
  const typed = draft({ title: '标题', shareTitle: '分享', oriPrice: '8', orders: { isSet: false, value: 5 } })
  // Only the value of `orders` is replaced, 5 by the fallback 1, and `isSet` stays false. A stock
  // of 0 survives because `??` replaces only null and undefined.
  expect(takeBag(typed, { price: 3, swiperImages: 'a,b', stock: 0 })).toMatchObject({
    title: '标题',
    shareTitle: '',
    oriPrice: '',
    collagePrice: 3,
    orders: { isSet: false, value: 1 },
    stock: 0,
    swipers: [{ id: 'a' }, { id: 'b' }],
  })
})

it('sends back untouched what was stored', () => {
  // The comma in `share_img` must not split it, as it does `detail_images`. Odd milliseconds and
  // 1.5 hours would reveal rounding.
  const stored: CollageGoodsDetail = {
    id: '7',
    title: '标题',
    stock: 3,
    price: 9.9,
    collage_price: 5,
    share_title: '分享',
    share_img: 'http://x/a,b.png',
    poster: 'p',
    swiperImgs: [
      { id: 'a', type: 'IMAGE' },
      { id: 'b', type: 'VIDEO' },
    ],
    detail_images: 'c,d',
    activity_start_time: 1_700_000_000_123,
    activity_end_time: 1_700_000_999_456,
    validity_end_time: 1_800_000_000_789,
    auto_collage: true,
    regimental_commander_free: false,
    collage_member_num: 5,
    max_collage_num: -1,
    no_collage_time_num: 1.5,
    limit_order_num: -1,
    hasCount: 1,
  }
  // A stored -1 becomes an unset limit and returns as -1. `autoCollage` turns into text because
  // the goods have an id.
  expect(goodsForm(draftOf(stored, [{ shopId: 's' }], { couponBagId: 'bag' }))).toEqual({
    id: '7',
    title: '标题',
    description: '',
    stock: 3,
    oriPrice: '9.9',
    collagePrice: '5',
    limitOrderNum: -1,
    activityStartTime: 1_700_000_000_123,
    activityEndTime: 1_700_000_999_456,
    collageMemberNum: 5,
    autoCollage: 'true',
    regimentalCommanderFree: false,
    couponBagId: 'bag',
    shareTitle: '分享',
    shareImg: 'http://x/a,b.png',
    poster: 'p',
    validityEndTime: 1_800_000_000_789,
    maxCollageNum: -1,
    noCollageTimeNum: 1.5,
    detailImages: 'c,d',
    swiperImages: 'a,b',
    shopList: ['s'],
  })
})
