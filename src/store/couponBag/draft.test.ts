/*
 * Checks how a coupon bag that is being made turns into what the service is sent: which switches
 * exclude each other, which refusal comes first, and when the terms of an exchange go along. The
 * cases start from the empty bag and override just the fields they are about. No store or form is
 * needed, since the tested functions take a draft and return a patch, a message or a form.
 */
import { expect, it } from 'vitest'
import type { PickedCoupon } from '@/store/coupon/types'
import { bagForm, newBag, saveRefusal, turned, type BagDraft } from './draft'

const draft = (rest: Partial<BagDraft> = {}) => ({ ...newBag(), ...rest })
const coupons = [{ id: '7', receiveNum: 2 } as PickedCoupon]
const none = { swipers: [], details: [] }

it.each<[string, Parameters<typeof turned>[], string]>([
  [
    'a free bag is not sold',
    [
      ['launchMall', true],
      ['cashBuy', true],
      ['integralExchange', true],
      ['freeReceive', true],
    ],
    'launchMall freeReceive',
  ],
  [
    'a sold bag is not free',
    [
      ['launchMall', true],
      ['freeReceive', true],
      ['cashBuy', true],
    ],
    'launchMall cashBuy',
  ],
  [
    'money and points go together',
    [
      ['launchMall', true],
      ['cashBuy', true],
      ['integralExchange', true],
    ],
    'launchMall cashBuy integralExchange',
  ],
  [
    'outside the mall nothing is offered',
    [
      ['launchMall', true],
      ['cashBuy', true],
      ['launchMall', false],
    ],
    '',
  ],
])('%s', (_, switches, on) => {
  // Each patch is laid over the bag that the earlier switches left, so the order of the switches
  // is part of the case.
  const bag = switches.reduce((bag, [way, state]) => ({ ...bag, ...turned(way, state) }), draft())
  const ways = ['launchMall', 'freeReceive', 'cashBuy', 'integralExchange'] as const
  expect(ways.filter(way => bag[way]).join(' ')).toBe(on)
})

it('speaks of one thing at a time', () => {
  const inMall = draft({ launchMall: true })
  // A picture without an id counts as still uploading. It stays so through the first three checks,
  // which shows that missing coupons and a missing way are reported before it.
  const uploading = { swipers: [{}], details: [] }
  expect(saveRefusal(inMall, [], uploading)).toBe('请添加礼券')
  expect(saveRefusal(inMall, coupons, uploading)).toContain('请至少开启一种购券方式')
  expect(saveRefusal({ ...inMall, cashBuy: true }, coupons, uploading)).toContain('请等待图片全部上传完毕')
  expect(saveRefusal({ ...inMall, cashBuy: true }, coupons, none)).toBeUndefined()
})

it('sends the terms of an exchange unless the mall offers none', () => {
  // `withCash` stays false from the empty bag, so the 5 yuan and the refund switch must not get
  // through.
  const terms = { integral: '100', cashMoney: '5', exCanRef: true, expireDays: '1,0,5' }
  const sold = bagForm(draft({ ...terms, launchMall: true, cashBuy: true }), coupons, none)
  // Looks at the keys, because a key that holds undefined would still be a key.
  expect(Object.keys(sold)).not.toEqual(expect.arrayContaining(['integral']))
  expect(bagForm(draft({ ...terms, launchMall: true, integralExchange: true }), coupons, none)).toMatchObject({
    integral: '100',
    cashMoney: '', // points alone
    exCanRef: false,
    expireDaysName: '1年0月5天',
    couponDefines: [{ couponDefineId: '7', receiveNum: 2 }],
  })
})
