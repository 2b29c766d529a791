interface Report {
  RequestType?: unknown
  Message?: unknown
  TokenId?: unknown
}

/** A page may post its report bare, as `{ data }`, or in a list of which only the first counts. */
function unwrap(message: unknown): Report {
  if (Array.isArray(message)) return unwrap(message[0])
  if (!message || typeof message !== 'object') return {}
  return 'data' in message ? unwrap(message.data) : message
}

/** What the sign-on page reports; neither field is set for a message that is no report. */
export function readSignOnMessage(message: unknown): { token?: string; failure?: string } {
  const { RequestType, Message, TokenId } = unwrap(message)
  if (RequestType === 'Error') return { failure: typeof Message === 'string' ? Message : '' }
  return TokenId && typeof TokenId === 'string' ? { token: TokenId } : {}
}
