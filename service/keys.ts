import { constants, createHmac, createPublicKey, generateKeyPairSync, privateDecrypt } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'

/** Builds of the app carry the public half, so the key stays the same whatever folder the service keeps its state in. */
const FILE = '.data/key.pem'

/** The service's own RSA key, made when it is first needed. */
function privateKey() {
  if (!existsSync(FILE)) {
    const { privateKey } = generateKeyPairSync('rsa', { modulusLength: 2048 })
    mkdirSync('.data', { recursive: true })
    writeFileSync(FILE, privateKey.export({ type: 'pkcs8', format: 'pem' }), { mode: 0o600 })
  }
  return readFileSync(FILE, 'utf8')
}

/** What the app encrypts passwords with: DER SubjectPublicKeyInfo in base64. */
export const publicKey = () => createPublicKey(privateKey()).export({ type: 'spki', format: 'der' }).toString('base64')

/** Node refuses to take PKCS#1 v1.5 padding off, so it is cut by hand: 0, 2, at least eight others, 0, the text. */
export function decrypt(secret: string) {
  const block = privateDecrypt({ key: privateKey(), padding: constants.RSA_NO_PADDING }, Buffer.from(secret, 'base64'))
  const end = block.indexOf(0, 2)
  if (block[0] !== 0 || block[1] !== 2 || end < 10) throw new Error('Not encrypted with this key')
  return block.toString('utf8', end + 1)
}

/** A value that only this service can have made from the text. */
export const seal = (text: string) => createHmac('sha256', privateKey()).update(text).digest('hex').slice(0, 32)
