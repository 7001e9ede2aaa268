/*
 * Pins down how an order's `state` and `delPreState` become words. Each row goes through the
 * list's functions (label, money word, time) and those of the order's own screen (title, status),
 * which rank the two states differently. Free orders have a case of their own.
 */
import { expect, it } from 'vitest'
import { moneyWord, orderLabel, orderStatus, orderTime, orderTitle } from './order'
import type { VideoCouponOrder } from './types'

const TIMES = { createdDate: 1, payDate: 2, refundDate: 3 }

// With `VERIFICATION` after `REFUND`, the label asks for `REFUND` first and reads 已退款, while the
// title asks for `VERIFICATION` first and reads 已核销. A `delPreState` of `PAID` changes nothing.
it.each<[Partial<VideoCouponOrder>, ...(string | number | undefined)[]]>([
  [{ state: 'UN_PAID' }, '待支付', '需支付', '下单时间', 1, '待支付', '待支付'],
  [{ state: 'PAID' }, '已支付', '已支付', '支付时间', 2, '已支付', '已支付'],
  [{ state: 'VERIFICATION' }, '已核销', '已支付', '支付时间', 2, '已核销', '已核销'],
  [{ state: 'REFUNDING' }, '待退款', '已支付', '支付时间', 2, '申请退款', '申请退款'],
  [{ state: 'REFUND' }, '已退款', '已退款', '退款时间', 3, '已退款', '已退款'],
  [{ state: 'CANCEL' }, '已取消', undefined, '下单时间', 1, '已取消', '已取消'],
  [{ state: 'PAID', delPreState: 'CANCEL' }, '已支付', '已支付', '下单时间', 1, '已支付', '已支付'],
  [{ state: 'PAID', delPreState: 'REFUND' }, '已支付', '已支付', '支付时间', 2, '已支付', '已支付'],
  [{ state: 'UN_PAID', delPreState: 'CANCEL' }, '待支付', '需支付', '下单时间', 1, '已取消', '待支付'],
  [{ state: 'REFUNDING', delPreState: 'REFUND' }, '待退款', '已支付', '支付时间', 2, '已退款', '申请退款'],
  [{ state: 'VERIFICATION', delPreState: 'REFUND' }, '已退款', '已支付', '支付时间', 2, '已核销', '已核销'],
  [{ state: 'CANCEL', delPreState: 'PAID' }, '已取消', undefined, '下单时间', 1, '已取消', '已取消'],
  [{ state: 'DELETED' as 'PAID' }, undefined, undefined, undefined, undefined, undefined, '已退款'],
])('an order %o reads %s', (states, label, word, caption, time, title, status) => {
  // Without an amount above 0, `orderTime` would answer 领取时间 before it looks at the state.
  const order = { ...TIMES, money: 5, ...states } as VideoCouponOrder
  const [shownCaption, shownTime] = orderTime(order) ?? []
  expect([orderLabel(order)?.text, moneyWord(order), shownCaption, shownTime]).toEqual([label, word, caption, time])
  expect([orderTitle({ ...order, payMoney: 5 }), orderStatus(order)]).toEqual([title, status])
})

// A missing `money` counts as 0 and so as free; a missing `payMoney` doesn't, and the title falls
// back to the state.
it('a free one was received, whatever became of it', () => {
  const order = { ...TIMES, state: 'CANCEL' } as VideoCouponOrder
  expect(orderTime(order)).toEqual(['领取时间', 1])
  expect(orderTitle({ ...order, payMoney: 0 })).toBe('已领取')
  expect(orderTitle(order)).toBe('已取消')
  expect(orderTitle({ ...order, payMoney: '' as never })).toBe('已取消')
})
