/*
 * Checks the validators by name from one table, then the two functions that answer something other
 * than yes or no. The cast lets rules with different parameter types share the table, and `toBe`
 * demands a real boolean, not just a truthy value.
 */
import { expect, it } from 'vitest'
import * as validate from './validate'

// Ten emoji are twenty UTF-16 units, so the rule for ten characters cannot rely on `length`.
it.each<[keyof typeof validate, unknown, boolean]>([
  ['isMobile', '13812345678', true],
  ['isMobile', '138123456789', false],
  ['isPhoneOrLandline', '0451-1234567', true],
  ['isPhoneOrLandline', '12812345678', false],
  ['isWechatPayCode', '15' + '0'.repeat(16), true],
  ['isWechatPayCode', '16' + '0'.repeat(16), false],
  ['isAlipayPayCode', '30' + '0'.repeat(18), true],
  ['isAlipayPayCode', '31' + '0'.repeat(14), false],
  ['isAlipayPayCode', '25' + '0'.repeat(13), false],
  ['isWithinAmountLimit', '', true],
  ['isWithinAmountLimit', '9999.99', true],
  ['isWithinAmountLimit', '10000', false],
  ['isEmptyOrPositive', '', true],
  ['isEmptyOrPositive', 0, false],
  ['isEmptyOrPositive', '-', false],
  ['isWithinTenChars', '😀'.repeat(10), true],
  ['isWithinTenChars', '😀'.repeat(11), false],
])('%s of %s is %s', (rule, value, passes) =>
  expect((validate[rule] as (value: unknown) => unknown)(value)).toBe(passes),
)

it.each([
  [3, ['3', '00']],
  ['12.5', ['12', '50']],
  [undefined, ['0', '00']],
])('%s is split into %s', (amount, parts) => expect(validate.splitMoney(amount)).toEqual(parts))

// Undefined means the address is accepted. The last row has an X where the dot belongs, which a
// pattern with an unescaped dot would let through.
it.each([
  ['', '请先填写邮箱'],
  ['shop@example.com', undefined],
  ['a.b_c-d@my-shop.example.cn', undefined],
  ['Shop@example.com', '请填写正确邮箱'],
  ['shop.@example.com', '请填写正确邮箱'],
  ['shop@e.com', '请填写正确邮箱'],
  ['shop@exampleXcom', '请填写正确邮箱'],
])('takes "%s" for an address, or says why not', (email, fault) => expect(validate.emailFault(email)).toBe(fault))
