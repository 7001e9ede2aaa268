// @vitest-environment node
import { expect, it } from 'vitest'
import { decrypt, publicKey } from '../../service/keys'
import { encryptRsa } from './rsa'

it('the holder of the key reads the text, which never looks the same twice', () => {
  const text = '密码:with:colons:1704067200000'
  const [one, two] = [encryptRsa(text, publicKey()), encryptRsa(text, publicKey())]
  // 256 bytes make 86 groups of four base64 characters, hence 344; leading zeros are padded, so
  // the length never varies.
  expect(one).toHaveLength(344)
  expect(one).not.toBe(two)
  expect([decrypt(one), decrypt(two)]).toEqual([text, text])
})
