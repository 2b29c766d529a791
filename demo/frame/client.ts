/*
 * Sends one encrypted request per call and opens the encrypted reply, as the counterpart of
 * answerApi. The token, or the shared fallback without one, serves as pass phrase in both
 * directions.
 */
import { decryptBody, encryptBody } from '../../src/api/cipher'
import type { Endpoint } from '../../src/api/endpoint'
import type { PageInfo, ResponseEnvelope } from '../../src/api/records'
import { now } from './clock'
import { FALLBACK_PASS_PHRASE } from './environment'
import { Refusal } from './refusal'

/** Calls endpoints over the wire, as the app does. A failed envelope rejects with its message and state. */
export function apiClient(address: string, token?: string) {
  return async <In, Out>(endpoint: Endpoint<In, Out>, data?: NoInfer<In>, page?: PageInfo): Promise<Out> => {
    const passPhrase = token ?? FALLBACK_PASS_PHRASE
    // The same text goes into the header and both ciphers. The server takes it from the header, so
    // a second reading of the clock could leave the two sides with different values.
    const time = String(now())
    const response = await fetch(`${address}api/${endpoint.path}`, {
      method: 'POST',
      headers: {
        KVRequestTime: time,
        'Accept-Language': 'zh-CN',
        ...(token && { Authorization: `Korvath ${token}` }),
      },
      body: encryptBody(JSON.stringify({ Data: data, PageInfo: page }), passPhrase, time),
    })
    // Comes before decryption because answerApi sends its 400, 401 and 404 as plain text.
    if (!response.ok) throw new Error(`${endpoint.path} answered HTTP ${response.status}`)
    const envelope = decryptBody<ResponseEnvelope<Out>>(await response.text(), passPhrase, time)
    if (envelope.State !== 'OK') throw new Refusal(envelope.Message ?? '', envelope.State ?? 'Error')
    return envelope.Data as Out
  }
}
