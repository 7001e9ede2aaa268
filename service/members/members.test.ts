// @vitest-environment node
import { beforeAll, expect, it } from 'vitest'
import { plus } from '@/core/money'
import type { IntegralConfig } from '@/store/integral/types'
import type { LabelGroup, MemberInfo } from '@/store/member/types'
import type { RepeatType } from '@/store/reminder/types'
import { bills, holdsMoney, paidMoney } from '../cashier/ledger'
import { clerk } from '../testing'
import { members, spending } from './members'
import { nextTime } from './reminders'
import { indexLetter } from './roster'

/**
 * One clerk for the whole run: members, points and the scheme that a test changes stay changed for
 * those after it.
 */
let owner: Awaited<ReturnType<typeof clerk>>
beforeAll(async () => {
  owner = await clerk()
})

/**
 * A type, here "1", turns the words into final digits of a phone or card number; an empty one
 * searches names and phone numbers.
 */
const search = async (searchWords: string, type = '') =>
  (await owner.get<MemberInfo[]>('/api/queryMemberByPage', { searchWords, type })).data
const mobileNos = (rows: MemberInfo[]) => rows.map(({ mobileNo }) => mobileNo)

it('finds a new member at once, and takes her number only once', async () => {
  const form = { mobileNo: '18812340987', memberName: '新来的', label: [] }
  expect((await owner.post('/api/addMember', form)).code).toBe(200)
  expect((await owner.post('/api/addMember', form)).message).toBe('该手机号已注册会员')
  expect(mobileNos(await search('0987', '1'))).toContain(form.mobileNo)
  expect(mobileNos(await search('新来'))).toEqual([form.mobileNo])
  // 1234 stands in the middle of the new number, and with a type only the end counts.
  expect(await search('1234', '1')).toEqual([])
})

it('keeps groups and their members in step from both ends, and members when their group is deleted', async () => {
  const [one, other] = await search('')
  const groupsOf = async ({ id }: MemberInfo) =>
    (await owner.get<MemberInfo>('/api/queryMemberById', { memberId: id })).data.labels!.map(
      ({ labelName }) => labelName,
    )

  // Chosen against the roster's order, so that the check below shows that a group keeps the order
  // of choosing.
  const form = { labelName: '周末来的', members: [other.id, one.id] }
  const { data: group } = await owner.post<LabelGroup>('/api/saveLabelGroup', form)
  const inGroup = async () => (await owner.get<MemberInfo[]>('/api/labelMembers', { labelId: group.id })).data
  expect(mobileNos(await inGroup())).toEqual(mobileNos([other, one]))
  expect(await groupsOf(one)).toContain('周末来的')

  // An empty label list takes her out of every group.
  await owner.post('/api/editMember', { ...one, label: [] })
  expect(mobileNos(await inGroup())).toEqual([other.mobileNo])
  // This row carries no label field, so the edit must leave her groups as they are.
  await owner.post('/api/editMember', other)
  expect(await groupsOf(other)).toContain('周末来的')

  await owner.post(`/api/deleteLabelGroup/${group.id}`)
  expect(await groupsOf(other)).not.toContain('周末来的')
})

it('offers no more points than the scheme, the bill and the balance allow', async () => {
  const [{ id: memberId, integral }] = await search('')
  // The request takes a difference, not a balance: 3050 minus what she has brings her to exactly
  // 3050 points.
  await owner.post('/api/modifyMemberIntegral', { id: memberId, integral: 3050 - integral })
  const worth = async (question: object) => {
    const query = { memberId, channel: 'pay', ...question } as Record<string, string>
    const { data } = await owner.get<{ integralList: { deductMoney: number }[] }>('/api/calcIntegral', query)
    // Undefined when no points are offered at all.
    return data.integralList[0]?.deductMoney
  }
  // Here the scheme's share is the tightest limit: 30 % of 60 is 18, below its maximum of 50 and
  // her balance worth 30.
  expect(await worth({ consume: 60, maxDeductMoney: 60 })).toBe(18) // 30 %
  expect(await worth({ consume: 60, maxDeductMoney: 5.5 })).toBe(5) // what the till allows, in whole yuan
  // 30 % would be 300 and the maximum is 50, but 3050 points at 100 for a yuan pay for only 30.
  expect(await worth({ consume: 1000, maxDeductMoney: 1000 })).toBe(30) // her balance
  // The seeded scheme lists only "pay" and "card-selling" as channels.
  expect(await worth({ consume: 60, maxDeductMoney: 60, channel: 'device_pay' })).toBeUndefined()

  const { data: scheme } = await owner.get<IntegralConfig>('/api/queryCurrentIntegralConfig')
  // In floating point 0.7 / 0.1 is 6.999…, so plain rounding down would offer 0.6. The expected
  // 0.7 needs exact arithmetic.
  const deductPlans = [{ offsetMoney: 0.1, consumeIntegral: 10 }]
  await owner.post('/api/saveOrUpdateIntegralConfig', {
    ...scheme,
    deductPlans,
    maxDeductMoney: '',
    maxDeductRatio: '',
  })
  expect(await worth({ consume: 0.7, maxDeductMoney: 0.7 })).toBe(0.7) // no maximum, and all of the cents
})

it.each([
  ['张伟', 'Z'],
  ['alice', 'A'],
  ['3号桌', '3'],
  ['❤小仙女', '#'],
])('lists %s under %s', (name, letter) => expect(indexLetter(name)).toBe(letter))

/**
 * With a T and no zone the text is read as local time, so the expected times hold in any time
 * zone.
 */
const at = (text: string) => new Date(text.replace(' ', 'T')).getTime()

// The columns are the rule, its value, the present, the expected time and, optionally, the last
// one. 28 February 2024 is a Wednesday: at 08:00 the reminder for 09:00 is still to come, at 10:00
// the next is Monday, 4 March. If today's is already the last one, it is passed over even at
// 08:00. The weekdays are deliberately not in calendar order.
it.each<[string, RepeatType, string, string, string, string?]>([
  ['every third day', 'day', '3', '2024-02-27 08:00', '2024-03-01 09:00'],
  ['today, when its time is still to come', 'week', 'Wed,Mon', '2024-02-28 08:00', '2024-02-28 09:00'],
  ['the next chosen weekday', 'week', 'Wed,Mon', '2024-02-28 10:00', '2024-03-04 09:00'],
  [
    'not again today, when it was finished early',
    'week',
    'Wed,Mon',
    '2024-02-28 08:00',
    '2024-03-04 09:00',
    '2024-02-28 09:00',
  ],
  ['a month without the 31st is skipped', 'month', '31', '2024-04-01 08:00', '2024-05-31 09:00'],
  ['the last day of a leap February', 'month', 'monthEnd', '2024-02-01 08:00', '2024-02-29 09:00'],
])('reminds next: %s', (_, repeatType, repeatValue, now, next, last) =>
  expect(nextTime({ repeatType, repeatValue, time: '09:00', startTime: last ? at(last) : undefined }, at(now))).toBe(
    at(next),
  ),
)

// Visits and bills are kept apart, so they could drift. The sums are compared member by member in
// the same order, which makes a single wrong one show up at its place.
it('seeds members who have spent what their bills say, those taken back included', () => {
  const billed = (id: string) => plus(...bills.filter(bill => bill.memberId === id && holdsMoney(bill)).map(paidMoney))
  expect(members.map(member => spending(member).conMoney)).toEqual(members.map(({ id }) => billed(id)))
})
