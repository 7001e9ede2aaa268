/*
 * Follows a takeaway through the kitchen's states and checks the next step, the row's wording, the
 * refund mark and the distance text. Cases combine a kitchen state with refund or reversal flags,
 * because finished orders treat those flags differently from open ones.
 */
import { expect, it } from 'vitest'
import { distanceText, kitchenStep, refundMark, takeawayState } from './takeaway'
import type { MealOrder } from './types'

const WAITING = { restaurantOrderState: 'WAIT_MERCHANT_RECEIVR_ORDER' } as const
const ACCEPTED = { restaurantOrderState: 'MERCHANT_RECEIVR_ORDER' } as const
const SERVED = { restaurantOrderState: 'MEAL_SERVED' } as const
const FETCHED = { restaurantOrderState: 'RETRIEVED_MEAL' } as const
const DELIVERED = { restaurantOrderState: 'DELIVERED' } as const
const toDoor = { orderMethodType: 'TAKE_OUT_FOOD' }
const toFetch = { orderMethodType: 'PACK_TAKE' }

// Read as button, type and state. Either flag cancels an order that still has a step to go; once
// finished, only a reversal does, and a full refund leaves it completed.
it.each<[Partial<MealOrder> | undefined, string]>([
  [undefined, '//'],
  [WAITING, '接单/1/待接单'],
  [ACCEPTED, '出餐/2/待出餐'],
  [{ ...SERVED, ...toDoor }, '送达/4/待送达'],
  [{ ...SERVED, ...toFetch }, '取餐/3/待取餐'],
  [FETCHED, '//已取餐'],
  [DELIVERED, '//已完成'],
  [{}, '//'],
  [{ ...ACCEPTED, beReversed: true }, '/-1/已取消'],
  [{ ...WAITING, allRefund: true }, '/-1/已取消'],
  [{ ...DELIVERED, beReversed: true }, '/-1/已取消(送达/取餐)'],
  [{ ...DELIVERED, allRefund: true }, '//已完成'],
])('the step of %o is %s', (order, step) => {
  const { val, type, text } = kitchenStep(order)
  expect([val, type, text].join('/')).toBe(step)
})

// A full refund is marked only on a finished order, and the partial mark needs `allRefund` unset,
// so the waiting order with both flags gets none. A pending application is marked first.
it.each<[Partial<MealOrder>, string]>([
  [WAITING, '待接单 warning'],
  [{ ...ACCEPTED, estimatedDeliveryTime: '12:30' }, '最晚出餐时间 12:30 warning'],
  [{ ...SERVED, ...toDoor }, '配送中 accent'],
  [{ ...SERVED, ...toFetch }, '取餐中 accent'],
  [DELIVERED, '已完成 success'],
  [{ ...FETCHED, allRefund: true }, '已完成 success (全额退款)'],
  [{ ...FETCHED, beRefund: true }, '已完成 success (部分退款)'],
  [{ ...FETCHED, beReversed: true }, '已取消 quiet'],
  [{ ...WAITING, orderStatus: 'cancel' }, '已取消 quiet'],
  [{ ...WAITING, beRefund: true, allRefund: true }, '已取消 plain'],
  [{ ...WAITING, allRefund: true, orderStatus: 'refund_applying' }, '已取消 plain (退款中)'],
])('the row of %o says %s', (rest, words) => {
  // `orderMethod` is needed for MEAL_SERVED, which otherwise has no row text; `orderMethodType`
  // then picks the wording.
  const order = { orderMethod: 'TAKE_OUT_FOOD', orderStatus: 'paid', ...rest } as MealOrder
  const { label, text, tone } = takeawayState(order) ?? {}
  expect([label, text, tone, refundMark(order)].filter(Boolean).join(' ')).toBe(words)
})

// Kilometres start above 1000, so 1000 itself stays in metres.
it.each([
  [undefined, '0m'],
  [999, '999m'],
  [1000, '1000m'],
  [1500, '1.50km'],
])('%s metres are %s', (metres, text) => expect(distanceText(metres)).toBe(text))
