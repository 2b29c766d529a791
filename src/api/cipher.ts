import { cbc } from '@noble/ciphers/aes.js'
import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, hexToBytes, utf8ToBytes } from '@noble/hashes/utils.js'

// Plain JavaScript on purpose: `crypto.subtle` is missing on http pages, and has no MD5.
function cipherFor(passPhrase: string, requestTime: number | string) {
  const key = md5(utf8ToBytes(`${passPhrase}|${requestTime}`))
  return cbc(key, md5(key))
}

/** AES-128-CBC with PKCS#7, as lower-case hex. The pass phrase is the user's token, or the fallback. */
export function encryptBody(json: string, passPhrase: string, requestTime: number | string): string {
  return bytesToHex(cipherFor(passPhrase, requestTime).encrypt(utf8ToBytes(json)))
}

/** The parsed body. Throws when the text is not JSON encrypted under this pass phrase and time. */
export function decryptBody<Body>(hex: string, passPhrase: string, requestTime: number | string): Body {
  const bytes = cipherFor(passPhrase, requestTime).decrypt(hexToBytes(hex.trim()))
  return JSON.parse(new TextDecoder().decode(bytes)) as Body
}
