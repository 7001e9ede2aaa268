/*
 * Checks the rules for editing an activity: which drafts may be saved, what fills their gaps, and
 * how a stored activity becomes a draft and then a form again. Most cases start from a blank draft
 * and change just the fields in question, so that a result can be traced to them. The last case
 * runs the ticker of the preset comments, feeding each state into the next call.
 */
import { expect, it } from 'vitest'
import type { CouponDefine } from '@/store/coupon/types'
import {
  activityForm,
  completed,
  draftOf,
  endsTooEarly,
  expiredCount,
  newActivity,
  rewardFault,
  rewardWords,
  saveRefusal,
  type ActivityDraft,
} from './draft'
import { startTicker, tick } from './ticker'
import type { PresetComment, VideoCouponActivity } from './types'

const at = (text: string) => new Date(text).getTime()
const comment = (id: string): PresetComment => ({ id, nickName: '', commentContent: '' })
/**
 * What a new activity lacks before it can be saved; a case spreads its own changes over it.
 */
const COMPLETE = { shopList: ['1'], swiperImages: 'a', shareImg: 'b', poster: 'c' }
const draft = (changes: Partial<ActivityDraft> = {}): ActivityDraft => ({ ...newActivity(), ...changes })

// One preset comment passes while the count is blank, but is refused against a count of "0", since
// 1 is more than 0.
it.each<[string, Partial<ActivityDraft>, string | undefined]>([
  ['nothing but the shops is looked at first', { shopList: [], poster: '' }, '请选择可用门店'],
  ['the reward has no days', { openReward: true }, '请填写天数'],
  ['at once', { openReward: true, rewardDays: '0' }, undefined],
  ['no count is given, so that it becomes 0', { bogusCommentList: [comment('1')] }, undefined],
  [
    'that 0 at the next save',
    { bogusComment: '0', bogusCommentList: [comment('1')] },
    '预设评论内容大于当前评论数，请您进行删减或增加评论数',
  ],
])('refuses to save: %s', (_, changes, refusal) =>
  expect(saveRefusal(draft({ ...COMPLETE, ...changes }), [])).toBe(refusal),
)
// Just a blank gets the default of 3; 0 is a choice and must survive, as a number and as text.
it.each<[ActivityDraft['showTime'], ActivityDraft['showTime']]>([
  ['', 3],
  [0, 0],
  ['0', '0'],
])('a pop-up of "%s" seconds is stored as %s', (showTime, stored) =>
  expect(completed(draft({ showTime }), {}, []).showTime).toBe(stored),
)

// The second picture has a `key` but no `id` yet, and that holds up the save.
it('waits for the last picture', () =>
  expect(saveRefusal(draft(COMPLETE), [{ id: 'a' }, { key: 1 }])).toContain('全部上传完毕'))

// Both limits are themselves allowed. The lower one, 0.3, applies while the reward is on; the
// upper one, 200, also while it is off.
it.each<[boolean, string, string | undefined]>([
  [true, '', '请输入奖励金额'],
  [true, '0.29', '奖励金额不能小于0.3'],
  [true, '0.3', undefined],
  [true, '200', undefined],
  [false, '200.01', '奖励金额不能超过200'],
  [false, '0.1', undefined],
])('reward on: %s, %s yuan', (openReward, userRewardMoney, fault) =>
  expect(rewardFault({ openReward, userRewardMoney })).toBe(fault),
)

// The activity ends at 20:00 on the 31st, so coupons that last until the end of that day are
// accepted.
it.each([
  ['2024-05-31T23:59:59', false],
  ['2024-05-30T23:59:59', true],
])('coupons that end at %s, after an activity until the 31st', (end, tooEarly) =>
  expect(endsTooEarly(draft({ activityEndTime: at('2024-05-31T20:00'), validityEndTime: at(end) }))).toBe(tooEarly),
)

// With an activity end of 5, the coupon ending at 4 counts, while the one ending at 5 and the open
// one don't.
it.each<[string, Partial<ActivityDraft>, number]>([
  ['one ends before it, one with it, one never', { activityEndTime: 5 }, 1],
  ['they get an end of their own', { activityEndTime: 5, validityEndTime: 9 }, 0],
  ['its end is open', {}, 0],
])('counts expired coupons: %s', (_, changes, count) => {
  const coupons = [4, 5, ''].map(useEndMillisecond => ({ useEndMillisecond }) as CouponDefine)
  expect(expiredCount({ coupons }, draft(changes))).toBe(count)
})

it.each<[string, Partial<ActivityDraft>, string]>([
  ['what stands there while nothing is typed', {}, '每当好友购买并核销券后，推荐人会收到5元奖金'],
  ['days', { rewardDateType: 'buy', rewardDays: 7, userRewardMoney: '2' }, '每当好友购买后7天，推荐人会收到2元奖金'],
])('explains the reward: %s', (_, changes, words) => expect(rewardWords(draft(changes))).toContain(words))

// Guards the round trip from stored activity to draft to form, in which `price` returns as
// `oriPrice` and the shops shrink to their ids. The stored film "v" drops out because pictures are
// there too.
it('keeps what was stored when an activity is published unchanged', () => {
  const stored = {
    id: '1',
    price: 20,
    shareTitle: '标题',
    shopList: [{ id: 's' }],
    mediaUrl: [
      { type: 'VIDEO', id: 'v' },
      { type: 'IMAGE', id: 'a' },
      { type: 'IMAGE', id: 'b' },
    ],
    activityStartTime: 1,
    activityEndTime: 2,
    validityEndTime: at('2024-05-31T23:59:59'),
    bogusCommentList: [comment('1')],
  } as VideoCouponActivity
  expect(activityForm(draftOf(stored))).toMatchObject({
    id: '1',
    oriPrice: 20,
    title: '标题',
    shopList: ['s'],
    type: 'image',
    medialUrl: 'a,b',
    activityStartTime: 1,
    activityEndTime: 2,
    validityEndTime: stored.validityEndTime,
    bogusCommentList: stored.bogusCommentList,
  })
  // Media passed as the second argument replace the stored ones, and an absent coupon end stays
  // absent.
  const film = { type: 'video', videoId: 'new' } as const
  expect(activityForm(draftOf({ ...stored, validityEndTime: undefined }), film)).toMatchObject({
    medialUrl: 'new',
    validityEndTime: undefined,
  })
})

// With 4 comments the list grows once the step reaches half its end: step 2 of 4 makes 8, step 4
// of 8 makes 12, step 6 of 12 makes 16.
it.each([
  [4, [2, 4, 6]],
  [3, [2, 3, 5, 6, 8, 9]],
  [1, [1, 2, 3]],
])('adds %i comments once more in time', (count, expected) => {
  const steps: number[] = []
  for (let ticker = startTicker(count); ticker.step < expected.at(-1)!;) {
    const next = tick(ticker, count)
    // A larger end means that this step has appended the comments again.
    if (next.end > ticker.end) steps.push(next.step)
    ticker = next
  }
  expect(steps).toEqual(expected)
})
