import { constants, createPublicKey, generateKeyPairSync, privateDecrypt } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs'

const KEY_FILE = '.cache/login-service.pem'
let loaded: string | undefined

// Making a key of this size takes seconds, so it is kept. Deployments that run side by side share the file.
function privateKey() {
  if (!loaded && !existsSync(KEY_FILE)) {
    const key = generateKeyPairSync('rsa', { modulusLength: 4096 }).privateKey
    const draft = `${KEY_FILE}.${process.pid}`
    mkdirSync('.cache', { recursive: true })
    writeFileSync(draft, key.export({ type: 'pkcs8', format: 'pem' }), { mode: 0o600 })
    renameSync(draft, KEY_FILE)
  }
  return (loaded ??= readFileSync(KEY_FILE, 'utf8'))
}

export const publicKey = () =>
  createPublicKey(privateKey()).export({ type: 'spki', format: 'pem' }).toString()

/** PKCS#1 v1.5. Node refuses to take that padding off, so it is done here. */
export function rsaDecrypt(base64: string): string {
  const cipherText = Buffer.from(base64, 'base64')
  const block = privateDecrypt({ key: privateKey(), padding: constants.RSA_NO_PADDING }, cipherText)
  const end = block.indexOf(0, 2)
  if (block[0] !== 0 || block[1] !== 2 || end < 10) throw new Error('Not encrypted under this key')
  return block.subarray(end + 1).toString()
}
