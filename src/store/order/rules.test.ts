/*
 * Checks how a scanned text is sorted: the sign-in prefix wins in either mode, and the length of
 * 16 matters only when writing off.
 */
import { expect, it } from 'vitest'
import { readCode } from './rules'

it.each([
  ['ravovazu-7f3a', true, { kind: 'signIn', code: '7f3a' }],
  ['ravovazu-', false, { kind: 'signIn', code: '' }],
  ['1234567890123456', true, { kind: 'member', code: '1234567890123456' }],
  ['123456789012345', true, { kind: 'coupon', code: '123456789012345' }],
  ['1234567890123456', false, { kind: 'wanted', code: '1234567890123456' }],
])('%s, written off: %s', (text, writeOff, code) => expect(readCode(text, writeOff)).toEqual(code))
