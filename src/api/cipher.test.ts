/*
 * Checks the cipher against a second implementation built on Node's own crypto, then a long reply
 * and a mismatched request time.
 */
import { createCipheriv, createHash } from 'node:crypto'
import { expect, test } from 'vitest'
import { decryptBody, decryptReply, encryptBody } from './cipher'

function reference(json: string, material: string) {
  const key = createHash('md5').update(material).digest()
  const cipher = createCipheriv('aes-128-cbc', key, createHash('md5').update(key).digest())
  return cipher.update(json, 'utf8', 'hex') + cipher.final('hex')
}

// The second text is exactly 16 bytes, so PKCS#7 adds a whole block of padding; the third has
// multi-byte characters.
test.each(['{}', '{"a":"12345678"}', '{"Data":{"Name":"有限空间 🦺"}}'])('agrees with Node on %s', (json) => {
  const hex = reference(json, 'token|1700000000000')
  expect(encryptBody(json, 'token', 1700000000000)).toBe(hex)
  expect(decryptBody(hex, 'token', '1700000000000')).toEqual(JSON.parse(json))
})

// 20,000 characters of 3 bytes give over 120,000 hex digits, beyond `LONG_BODY`.
test('reads a long reply alike', async () => {
  const body = { Data: '有限空间'.repeat(5000) }
  expect(await decryptReply(reference(JSON.stringify(body), 'token|1'), 'token', 1)).toEqual(body)
})

test('refuses a body of another request', () => {
  expect(() => decryptBody(encryptBody('{}', 'token', 1), 'token', 2)).toThrow()
})
