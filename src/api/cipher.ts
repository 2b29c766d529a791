import { cbc } from '@noble/ciphers/aes.js'
import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, hexToBytes, utf8ToBytes } from '@noble/hashes/utils.js'

/** In characters. From here on, the native cipher saves more than waiting for it costs. */
const LONG_BODY = 50_000

function secretsFor(passPhrase: string, requestTime: number | string) {
  const key = md5(utf8ToBytes(`${passPhrase}|${requestTime}`))
  return [key, md5(key)] as const
}

// Plain JavaScript on purpose: `crypto.subtle` is missing on http pages, and has no MD5.
const cipherFor = (passPhrase: string, requestTime: number | string) =>
  cbc(...secretsFor(passPhrase, requestTime))

const parse = <Body>(bytes: Uint8Array | ArrayBuffer) => JSON.parse(new TextDecoder().decode(bytes)) as Body

/** AES-128-CBC with PKCS#7, as lower-case hex. The pass phrase is the user's token, or the fallback. */
export function encryptBody(json: string, passPhrase: string, requestTime: number | string): string {
  return bytesToHex(cipherFor(passPhrase, requestTime).encrypt(utf8ToBytes(json)))
}

/** The parsed body. Throws when the text is not JSON encrypted under this pass phrase and time. */
export function decryptBody<Body>(hex: string, passPhrase: string, requestTime: number | string): Body {
  return parse(cipherFor(passPhrase, requestTime).decrypt(hexToBytes(hex.trim())))
}

/** As `decryptBody`, but a long body, such as a paper of a thousand questions, goes to the native cipher if there is one. */
export async function decryptReply<Body>(
  hex: string,
  passPhrase: string,
  requestTime: number,
): Promise<Body> {
  if (hex.length < LONG_BODY || !crypto.subtle) return decryptBody(hex, passPhrase, requestTime)
  const [secret, iv] = secretsFor(passPhrase, requestTime)
  const key = await crypto.subtle.importKey('raw', secret, 'AES-CBC', false, ['decrypt'])
  return parse(await crypto.subtle.decrypt({ name: 'AES-CBC', iv }, key, hexToBytes(hex.trim())))
}
