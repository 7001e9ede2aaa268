const MODULUS_AT = 33 // in the DER form of every 2048-bit key
const LENGTH = 256
const EXPONENT = 65537n

const bytesOf = (base64: string) => Uint8Array.from(atob(base64), char => char.charCodeAt(0))
const numberOf = (bytes: Uint8Array) =>
  BigInt('0x' + Array.from(bytes, byte => byte.toString(16).padStart(2, '0')).join(''))

/**
 * Encrypts a short text for the holder of a 2048-bit key, given as base64 DER, with the padding of PKCS#1 v1.5, which
 * the browser's own crypto lacks. Answers base64.
 */
export function encryptRsa(text: string, publicKey: string) {
  const message = new TextEncoder().encode(text)
  if (message.length > LENGTH - 11) throw new RangeError('The text is too long to encrypt')
  const block = new Uint8Array(LENGTH)
  block[1] = 2
  const padding = block.subarray(2, LENGTH - message.length - 1)
  crypto.getRandomValues(padding)
  padding.forEach((byte, i) => (padding[i] = byte || 1)) // a zero would end the padding
  block.set(message, LENGTH - message.length)

  const modulus = numberOf(bytesOf(publicKey).subarray(MODULUS_AT, MODULUS_AT + LENGTH))
  let result = 1n
  let power = numberOf(block)
  for (let bits = EXPONENT; bits; bits >>= 1n) {
    if (bits & 1n) result = (result * power) % modulus
    power = (power * power) % modulus
  }
  const hex = result.toString(16).padStart(LENGTH * 2, '0')
  return btoa(hex.replace(/../g, pair => String.fromCharCode(parseInt(pair, 16))))
}
