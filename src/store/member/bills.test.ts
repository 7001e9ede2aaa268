/*
 * Checks the texts that a member's own list shows for a bill: what is left, its state, how long a
 * card lasts, what was bought and when. Each case but the last starts from a paid purchase and
 * names just the fields that differ.
 */
import { expect, it } from 'vitest'
import type { BizRecord } from '@/store/biz/types'
import { billTime, bought, memberBillEnd, openUntil, remains } from './bills'

const bill = (changes: Partial<BizRecord>) =>
  ({ bizMode: 'pay', orderStatus: 'paid', payAmount: 0, ...changes }) as BizRecord
/**
 * A status that is neither paid, unpaid, refunding nor cancel leads remains to its last part,
 * where services and points are read.
 */
const other = { orderStatus: 'none' as BizRecord['orderStatus'] }

// Units hide the money only while they are above 0: with 8 left the ¥120 isn't shown, with 0 it
// is. A refund's -30 loses its sign.
it.each<[string, Partial<BizRecord>, string[]]>([
  ['units first', { bizMode: 'card-selling', surplusService: 8, unit: '次', surplusMoney: 120 }, ['剩余：8次']],
  ['else money', { bizMode: 'card-selling', surplusService: 0, surplusMoney: 120 }, ['剩余：¥120']],
  ['nothing of a purchase', { surplusMoney: 120 }, []],
  ['what is to be paid back', { bizMode: 'refund-pay', orderStatus: 'refunding', payAmount: -30 }, ['¥30']],
  ['services', { bizMode: 'write-off', service: [{ num: 1, unit: '次', surplusService: 4 }], ...other }, ['剩余：4次']],
  [
    'points',
    { bizMode: 'balance-adjustments', integral: [{ amount: 5, postAmount: 105 }], ...other },
    ['剩余：105 积分'],
  ],
])('says what is left: %s', (_, changes, texts) => expect(remains(bill(changes))).toEqual(texts))

it('names a refund in its own way, and says nothing of what was paid without money', () => {
  expect(memberBillEnd(bill({ bizMode: 'refund-pay', payAmount: -30 }))).toEqual({
    tag: '退单退款',
    changes: [{ text: '-¥30', gain: false }],
  })
  expect(memberBillEnd(bill({ bizMode: 'write-off' }))).toEqual({})
})

// A useEndTime of -1 means no end, but a stopped card gets no text even so.
it('tells how long an opened card lasts', () => {
  expect(openUntil(bill({ bizMode: 'open-card', useEndTime: -1 }))).toBe('有效期永久有效')
  expect(openUntil(bill({ bizMode: 'stop-card', useEndTime: -1 }))).toBeUndefined()
})

it('lists the services only where no goods were bought', () => {
  const service = [{ num: 2, skuName: '剪发' }]
  expect(bought(bill({ bizMode: 'write-off', service }))).toBe('剪发 * 2')
  const goods = [{ id: '1', goodsName: '牛肉面', amount: 1, skus: [] }]
  expect(bought(bill({ bizMode: 'write-off', service, goods }))).toBe('牛肉面 * 1')
})

// Against the fixed now, the same day needs only the time, the same year adds month and day, and
// another year gives the full date.
it.each([
  ['2024-05-06 09:05', '09:05'],
  ['2024-04-06 09:05', '04-06 09:05'],
  ['2023-05-06 09:05', '2023-05-06 09:05'],
])('dates a bill of %s with %s', (time, text) =>
  expect(billTime(new Date(time).getTime(), '2024-05-06 23:00')).toBe(text),
)
