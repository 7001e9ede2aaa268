/*
 * Checks the way of a stored record through `toForm`, and from there to a fault from `scanFault`
 * or to what `toSave` sends, then the two range checks. The cases for `scanFault` spread a few
 * changes over one complete record, so a fault stems from what was changed. Where several fields
 * are empty, the expected message pins the order of the checks.
 */
import { expect, it } from 'vitest'
import { isRange, numbersFault, scanFault, toForm, toSave } from './rules'
import type { ScanOrderConfig } from './types'

const stored: ScanOrderConfig = {
  id: '1',
  useScene: 'SHOP_ONE_CODE',
  shopCodes: [
    { qrCode: 'abc', codeName: '前台' },
    { qrCode: 'def', codeName: '后门' },
  ],
  pickupMethod: 'self-service',
  payType: 'pay-first',
  leadtime: '15',
  receivers: [{ id: '7' }],
}

it.each<[string, ScanOrderConfig, object]>([
  [
    'keeps one code, and what the form does not know',
    { ...stored, colour: 'red' } as ScanOrderConfig,
    { id: '1', colour: 'red', shopCodes: [{ code: 'abc', codeName: '前台' }], receivers: ['7'] },
  ],
  ['bears a record without lists', {}, { receivers: [] }],
])('a save %s', (_, record, saved) => expect(toSave(toForm(record))).toMatchObject(saved))

it('a shop whose tables have codes of their own is saved without one', () =>
  expect(toSave(toForm({ ...stored, useScene: 'ONE_DESK_ONE_CODE' }))).not.toHaveProperty('shopCodes'))

// Zero minutes is an answer and empty text is not, and the latter is asked for only while
// `reservation` is on.
it.each<[ScanOrderConfig, string | undefined]>([
  [{}, undefined],
  [{ useScene: '', pickupMethod: '' }, '请选择点餐码方式'],
  [{ shopCodes: [] }, '请绑定二维码'],
  [{ shopCodes: [{ qrCode: 'abc' }] }, '请输入二维码名称'],
  [{ shopCodes: [], useScene: 'ONE_DESK_ONE_CODE' }, undefined],
  [{ pickupMethod: '', payType: '' }, '请选择取餐方式'],
  [{ payType: '', leadtime: '' }, '请选择支付方式'],
  [{ leadtime: '', reservation: true }, '请选择备货时间'],
  [{ reservation: true, lockTimeBeforeReservation: '' }, '请输入预定保留时长'],
  [{ reservation: true, lockTimeBeforeReservation: 0 }, undefined],
  [{ reservation: false, lockTimeBeforeReservation: '' }, undefined],
])('settings with %j', (changes, fault) => expect(scanFault(toForm({ ...stored, ...changes }))).toBe(fault))

// Text is compared as numbers, so "9" comes before "10". From "3" to "" is 3 < 0, which is false,
// so the wrong order is named before the missing end is noticed.
it.each([
  ['9', '10', true, undefined],
  ['10', '9', false, '最小号应小于最大号'],
  [5, 5, false, '最小号应小于最大号'],
  ['', '5', true, '请输入最小号'],
  ['3', '', false, '最小号应小于最大号'],
  ['', '', false, '请输入最小号'],
  [0, 5, true, undefined],
])('numbers from %j to %j', (minPickUpNum, maxPickUpNum, passes, fault) => {
  expect(isRange({ minPickUpNum, maxPickUpNum })).toBe(passes)
  expect(numbersFault({ minPickUpNum, maxPickUpNum })).toBe(fault)
})
