/*
 * Pins how the state of a booking turns into texts, stamps, actions and amounts, and how a booking
 * setup becomes a request body. The tables hand small partial records to the pure functions of the
 * rules, and the state functions get the current time as a plain number, so the result does not
 * depend on when the tests run. The last two cases go through the config functions instead: a
 * draft is built, turned into a body and compared with what was put in.
 */
import { expect, it } from 'vitest'
import { changeBody, configBody, newConfig, storedConfig } from './config'
import { actionsOf, canRefund, depositUsed, refundable, rowStamp, rowState, stampOf, stateOf } from './rules'
import type { BookRecord, BookServiceConfigDetail, ConfigType, PaidState } from './types'

// The first two texts belong to a list, the last two to the detail. A booking that is over has no
// list text, because rowState looks only into WAITING, while stateOf falls back to OVER. So
// REFUSE_REFUND is stamped 已取消 in a list and 已拒绝 in its detail. The cast in the last row brings in
// a state that neither map knows; it must give nothing rather than throw.
it.each<[PaidState, string | undefined, string | undefined, string | undefined, string | undefined]>([
  ['UN_PAID', '待支付', undefined, '待支付', undefined],
  ['PAID', '待审核', undefined, '待审核', undefined],
  ['BOOKED', '已预约', undefined, '已预约', undefined],
  ['TO_DOOR', '已上门', undefined, '已上门', undefined],
  ['COMPLETE', undefined, '已完成', '已完成', '已完成'],
  ['CANCEL', undefined, '已取消', '已取消', '已取消'],
  ['REFUNDING', undefined, '已取消', '退款中', '已取消'],
  ['REFUND', undefined, '已取消', '已退款', '已取消'],
  ['REFUSE_ING', undefined, '已取消', '拒绝退款中', '已拒绝'],
  ['REFUSE_REFUND', undefined, '已取消', '已拒绝退款', '已拒绝'],
  ['NEW_STATE' as PaidState, undefined, undefined, undefined, undefined],
])('%s in a list: %s with the stamp %s; in its detail: %s, %s', (paidState, inRow, onRow, inDetail, onDetail) => {
  // Without an end time nothing is overdue, so the 0 passed as the current time has no effect.
  const booking = { paidState }
  const shown = [rowState(booking, 0)?.text, rowStamp(booking), stateOf(booking, 0)?.text, stampOf(booking)]
  expect(shown).toEqual([inRow, onRow, inDetail, onDetail])
})

// Only BOOKED can run out of time, and the comparison is strict: at 100 an end of 99 is over, an
// end of 100 is not.
it.each<[string, PaidState, number | undefined, string]>([
  ['whose time has passed', 'BOOKED', 99, '已超时'],
  ['that ends now', 'BOOKED', 100, '已预约'],
  ['without a time', 'BOOKED', undefined, '已预约'],
  ['that was never accepted', 'PAID', 99, '待审核'],
])('a booking %s', (_, paidState, bookOnDoorEndTime, text) =>
  expect(rowState({ paidState, bookOnDoorEndTime }, 100)?.text).toBe(text),
)

// The order counts, since the action that leads on comes last. BOOKED leads to a visit when the
// clerk goes out, but straight to completion when the customer comes to the shop.
it.each<[PaidState, ConfigType, string]>([
  ['UN_PAID', 'TO_SHOP', ''],
  ['PAID', 'TO_DOOR', 'refuse accept'],
  ['BOOKED', 'TO_DOOR', 'cancel visit'],
  ['BOOKED', 'TO_SHOP', 'cancel complete'],
  ['TO_DOOR', 'TO_DOOR', 'cancel complete'],
  ['COMPLETE', 'TO_SHOP', 'collect'],
  ['REFUND', 'TO_SHOP', ''],
])('%s %s offers "%s"', (paidState, configType, offered) =>
  expect(actionsOf({ paidState, configType }).join(' ')).toBe(offered),
)

// The numbers are the deposit left, the fee left and the deposit spent. Partly spent: 100 - 30
// leaves 70, and of those 30 only 10 were paid back, so 20 went on bills. All gone: a fee of 8 - 9
// is held at 0. As texts, 0.3 - 0.1 must be exactly 0.2, which plain floating-point subtraction
// misses.
it.each<[string, Partial<BookRecord>, number, number, number]>([
  ['nothing paid', {}, 0, 0, 0],
  [
    'partly spent, partly paid back',
    { depositMoney: 100, refundDepositMoney: 30, totalRefundDepositMoney: 10 },
    70,
    0,
    20,
  ],
  ['all gone', { depositMoney: 50, refundDepositMoney: 50, toDoorFee: 8, totalRefundToDoorFee: 9 }, 0, 0, 50],
  ['texts', { depositMoney: '0.3', refundDepositMoney: '0.1', toDoorFee: '12.5' }, 0.2, 12.5, 0.1],
  ['texts that are no numbers', { depositMoney: '1.2.3', toDoorFee: 'null' }, 0, 0, 0],
])('what can be paid back: %s', (_, booking, deposit, fee, used) => {
  expect(refundable(booking)).toEqual({ deposit, fee })
  expect(depositUsed(booking)).toBe(used)
})

it('leads from a row to a refund while something is left of a booking that is done', () => {
  const row = { paidState: 'COMPLETE', depositMoney: 50, refundDepositMoney: 50, toDoorFee: 20 } as const
  // The deposit is used up, 50 - 50, so the fee of 20 alone keeps the refund open.
  expect(canRefund(row)).toBe(true)
  // A row has its own name for the fee paid back, which canRefund hands to refundable as
  // totalRefundToDoorFee.
  expect(canRefund({ ...row, refundToDoorFee: 20 })).toBe(false)
  expect(canRefund({ ...row, paidState: 'BOOKED' })).toBe(false)
})

it('sends what was typed as it stands, and the ticked clerks in the order of the list', () => {
  // The ticks are out of order on purpose, and one of them names a clerk who is not in the list
  // below.
  const draft = { ...newConfig('TO_DOOR', 'i'), depositMoney: '12.5', shopClerkList: ['c', 'gone', 'a'] }
  const goods = [{ id: 'y' }, { id: 'x' }]
  const clerks = [{ id: 'a' }, { id: 'b' }, { id: 'c' }]
  // Only the fields named here are compared. The amount stays a text, and the end of the day
  // carries 59 seconds.
  expect(configBody(draft, goods, clerks)).toMatchObject({
    openState: 'OPEN',
    goodsIds: ['y', 'x'],
    depositMoney: '12.5',
    businessStartTime: '08:00:00',
    businessEndTime: '17:59:59',
    shopClerkList: ['a', 'c'],
  })
  // The ticks are still in the draft, but without a choice of clerk none goes out.
  expect(configBody({ ...draft, checkClerk: false }, goods, clerks).shopClerkList).toEqual([])
})

it('gives back a stored record as it came', () => {
  // A stored record keeps its clerks beside the settings, not among them.
  const { shopClerkList: _, ...settings } = newConfig('TO_SHOP', 'i')
  const bookServiceConfig = {
    ...settings,
    id: 'k',
    goodsId: 'g',
    openState: 'CLOSE',
    depositMoney: null,
    serviceInterval: 45,
    businessStartTime: '09:00:00',
    businessEndTime: '18:00:59',
    tenantId: 't',
  } as const
  const draft = storedConfig({ bookServiceConfig, shopClerkList: [{ id: 'a' }] } satisfies BookServiceConfigDetail)
  // The draft holds hours and minutes only, so the seconds, 00 and 59, have to come back when the
  // body is made.
  expect([draft.businessStartTime, draft.businessEndTime]).toEqual(['09:00', '18:00'])
  // The tenant is not sent back, and toEqual would fail if it were. The one goods goes out twice,
  // as goodsId and as the only entry of goodsIds.
  const { tenantId, ...stored } = bookServiceConfig
  const body = { ...stored, goodsIds: ['g'], configId: 'k', shopClerkList: ['a'] }
  expect(changeBody('k', configBody(draft, [{ id: 'g' }], [{ id: 'a' }]))).toEqual(body)
})
