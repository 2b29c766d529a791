const FAILED = [404, 410, 500, 502, 503, 504]

type Health = 'sound' | 'failed' | 'doubtful'

async function ask(url: string, method: 'HEAD' | 'GET'): Promise<Health> {
  const reach = (mode: RequestMode) => fetch(url, { method, mode, referrerPolicy: 'no-referrer' })
  try {
    const reply = await reach('cors').catch(() => reach('no-cors'))
    void reply.body?.cancel()
    return FAILED.includes(reply.status) ? 'failed' : 'sound'
  } catch {
    return 'doubtful'
  }
}

/**
 * A frame never says that its page has failed, so its server is asked once more. "doubtful" is a server that gives
 * no answer: it is most likely down, but may only be one that hides its replies from other sites.
 */
export async function pageHealth(url: string): Promise<Health> {
  const health = await ask(url, 'HEAD')
  // There are servers that refuse this, and show their pages all the same.
  return health === 'sound' ? health : ask(url, 'GET')
}
