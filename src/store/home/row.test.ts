/*
 * Checks what a workbench row says of a bill: the end of its first line, both parts of the second,
 * where a tap leads and how repeated bills are dropped. The cases vary one paid sale through
 * `aBill`, and bills such as `open` serve several tests, so a change to one shifts expectations
 * elsewhere. What counts as open is decided by `isOpen` in the biz store; here it shows through
 * `waitsForCheckout` and `rowEnd`.
 */
import { expect, it } from 'vitest'
import type { BizRecord, PayDetailLine } from '@/store/biz/types'
import { detailOf, pieces, rowEnd, rowState, rowSubject, waitsForCheckout, withoutRepeats } from './row'

/**
 * 80 paid of 88 tells `payAmount` from `amount` in what is expected.
 */
const aBill = (bill: Partial<BizRecord> = {}): BizRecord => ({
  id: 'B1',
  orderId: 'O1',
  bizMode: 'pay',
  bizModeName: '消费',
  orderStatus: 'paid',
  amount: 88,
  payAmount: 80,
  payDetail: [],
  createdDate: 0,
  ...bill,
})
const paidWith = (payMode: string, payModeName = payMode): PayDetailLine => ({ payMode, payModeName, money: 1 })
/**
 * Pieces are summed over the SKUs without their sign: 2 + 1 = 3, where signed amounts would give
 * -1.
 */
const goods = [
  {
    id: 'G1',
    amount: 3,
    skus: [
      { id: 'S1', amount: -2 },
      { id: 'S2', amount: 1 },
    ],
  },
]

const open = aBill({ orderStatus: 'unpaid', goods })
const partlyPaid = aBill({ orderStatus: 'unpaid', goods, payDetail: [paidWith('CASH', '现金')] })
const back = aBill({ bizMode: 'refund-pay', payAmount: -12.5 })
const cancelling = aBill({ orderStatus: 'refund_applying', refundApplyType: 'order_cancel' })
const writeOff = aBill({ bizMode: 'write-off', orderStatus: 'normal', service: [{ num: 2 }, { num: 3, unit: '次' }] })

it.each<[string, BizRecord, object, object]>([
  ['an open bill asks for its goods', open, { money: 88 }, { money: 88 }],
  ['one that was paid in part waits for the rest', partlyPaid, { tag: '待支付' }, { tag: '待支付' }],
  ['a refund says so only beside its goods', back, { money: -12.5 }, { money: -12.5, note: '退货退款' }],
  [
    'so does a sale of which something came back',
    aBill({ beRefund: true, refundMoney: 8 }),
    { money: 80 },
    { money: 80, note: '部分退款(¥8)' },
  ],
  ['an application', cancelling, { money: 80 }, { tag: '(未支付)申请取消订单' }],
  ['a card sale', aBill({ bizMode: 'card-selling', payAmount: 999 }), { money: 999 }, { money: 999 }],
  [
    'what moves no money says what it changed',
    writeOff,
    { changes: [{ text: '5 次' }] },
    { changes: [{ text: '5 次' }] },
  ],
])('%s', (_, bill, line, withGoods) => {
  // `toEqual` overlooks keys that are undefined, so a `note` without a value matches its absence.
  expect(rowEnd(bill, false)).toEqual(line)
  expect(rowEnd(bill, true)).toEqual(withGoods)
})

it('names the ways of payment once, and no discounts; an open bill counts its pieces', () => {
  const lines = [
    paidWith('CASH', '现金'),
    paidWith('coupon', '优惠券'),
    paidWith('CASH', '现金'),
    paidWith('WECHAT', '微信'),
  ]
  expect([open, aBill({ payDetail: lines })].map(rowSubject)).toEqual(['共3件商品', '现金+微信'])
  expect([waitsForCheckout(open), waitsForCheckout(partlyPaid), pieces(aBill())]).toEqual([true, false, 1])
  expect([open, back, cancelling, writeOff].map(rowState)).toEqual([
    '待结账',
    '退单退款',
    '(未支付)申请取消订单',
    '消费',
  ])
})

it('leads to the detail that a bill has, and shows no bill twice', () => {
  const scanned = aBill({ orderMethod: 'SCAN_CODE', originalId: 'B0' })
  expect([scanned, open, aBill({ bizMode: 'open-card' })].map(bill => detailOf(bill)?.path)).toEqual([
    '/storeOrderDetail',
    '/salesDetails',
    undefined,
  ])
  // `open` and `scanned` share the id B1, so three bills leave two; the later one takes the
  // earlier one's place.
  expect(withoutRepeats([open, scanned, aBill({ id: 'B2' })])).toHaveLength(2)
})
