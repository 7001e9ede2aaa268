/*
 * Checks what a commission says of its payout, when it falls due, and how far its order has come.
 * Partial records hold just the fields that decide a case. Progress and steps are compared for the
 * same record, as both follow from its state, reward type and write-off date.
 */
import { expect, it } from 'vitest'
import { commissionText, isDue, progressOf, stepsOf } from './promotion'
import type { PromotionDetail, PromotionRecord } from './types'

/**
 * Months count from 0, so 4 is May; the time is local, as is the day in the expected texts.
 */
const MAY_5 = new Date(2024, 4, 5, 10).getTime()

// A known `planIssueTime` wins over the days after write-off.
it.each<[Partial<PromotionRecord>, string | undefined]>([
  [{ state: 'not_issue', planIssueTime: MAY_5, rewardDateType: 'writeOff' }, '预计到账2024-05-05'],
  [{ state: 'not_issue', rewardDateType: 'writeOff', rewardDays: 7 }, '预计到账核销后7天'],
  [{ state: 'not_issue', rewardDateType: 'writeOff', rewardDays: 0 }, '预计到账核销后'],
  [{ state: 'not_issue', rewardDateType: 'buy', rewardDays: 7 }, '预计到账'],
  [{ state: 'issued', rewardIssueTime: MAY_5 }, '到账时间2024-05-05'],
  [{ state: 'refund_none' }, '订单取消，无返佣'],
  [{ state: 'route' }, undefined],
])('a commission %o: %s', (record, text) => expect(commissionText(record as PromotionRecord)).toBe(text))

// The due moment itself counts; one millisecond later is still ahead.
it.each<[Partial<PromotionRecord>, boolean]>([
  [{ state: 'not_issue', planIssueTime: MAY_5 }, true],
  [{ state: 'not_issue', planIssueTime: MAY_5 + 1 }, false],
  [{ state: 'not_issue' }, false],
  [{ state: 'route', planIssueTime: MAY_5 }, false],
])('%o is due: %s', (record, due) => expect(isDue(record as PromotionRecord, MAY_5)).toBe(due))

// State `none` ends the steps after the order, even with a refund and a write-off date. A
// write-off is left out where the reward follows the purchase.
it.each<[Partial<PromotionDetail>, number, string[]]>([
  [{ state: 'none', orderState: 'REFUND', writeDate: 2 }, 100, ['浏览商品', '下单']],
  [{ state: 'refund_none', orderState: 'REFUND' }, 100, ['浏览商品', '下单', '已退单']],
  [{ state: 'issued', rewardDateType: 'buy', writeDate: 2 }, 100, ['浏览商品', '下单', '发放佣金']],
  [{ state: 'not_issue', writeDate: 2 }, 83, ['浏览商品', '下单', '订单核销', '发放佣金']],
  [{ state: 'not_issue', rewardDateType: 'buy' }, 75, ['浏览商品', '下单', '发放佣金']],
  [{ state: 'route' }, 50, ['浏览商品', '下单']],
])('an order %o has come to %i per cent', (record, progress, texts) => {
  // The record is spread last, so that its own `rewardDateType` replaces the default.
  const whole = { rewardDateType: 'writeOff', createdDate: 1, ...record } as PromotionDetail
  expect(progressOf(whole)).toBe(progress)
  expect(stepsOf(whole).map(({ text }) => text)).toEqual(texts)
})
