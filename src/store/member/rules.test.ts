/*
 * Checks the rules that turn a member record into display values: a name, letter groups, an
 * average and the time since the last visit. Each case passes literals to one pure function, so
 * the tests share no changing state.
 */
import { expect, it } from 'vitest'
import { averageSpend, byLetter, lastVisit, nameOf } from './rules'

it.each([
  [{ memberName: '王雨嫣', mobileNo: '13800138000' }, '王雨嫣'],
  [{ memberName: '', mobileNo: '13800138000' }, '13800138000'],
  [{ memberName: '' }, '匿名会员'],
])('calls a member by the best that is known', (member, name) => expect(nameOf(member, '匿名会员')).toBe(name))

it('keeps letters as they came, and digits first', () => {
  // Z comes twice and before A, which shows merging and order of arrival; 9 before 10 would fail
  // if digits were sorted as text.
  const rows = ['Z', 'A', '9', 'Z', '10', '#'].map(fl => ({ fl }))
  expect(byLetter(rows).map(([letter, { length }]) => letter + length)).toEqual(['91', '101', 'Z2', 'A1', '#1'])
})

it.each([
  [0, 3, undefined],
  [100, 0, undefined],
  [25, 2, 12.5],
  [100, 3, 33.33],
])('%s yuan in %s visits are %s on average', (conMoney, conTimes, average) =>
  expect(averageSpend({ conMoney, conTimes })).toBe(average),
)

/**
 * Half past midnight proves that calendar days count, not spans of 24 hours: 23:59 on the 30th is
 * 31 minutes back, yet "1天前".
 */
const now = '2024-12-31 00:30'
it.each([
  ['2024-12-31 23:00', '今天'],
  ['2024-12-30 23:59', '1天前'],
  ['2024-12-24 12:00', '7天前'],
  ['2024-12-23 12:00', '1周前'],
  ['2024-12-01 12:00', '4周前'],
  ['2024-11-30 12:00', '1月前'],
  ['2024-01-01 12:00', '12月前'],
  ['2023-12-31 12:00', '1年前'],
])('a visit of %s was %s', (visit, text) =>
  expect(lastVisit({ conTimes: 1, lastConsumeTime: new Date(visit).getTime() }, now)).toBe(text),
)
// A time is given here, so the count of 0 alone must be enough for the dashes.
it('knows no last visit of somebody who never came', () =>
  expect(lastVisit({ conTimes: 0, lastConsumeTime: 1 }, now)).toBe('--'))
