const FAILED = [404, 410, 500, 502, 503, 504]

/**
 * A frame never says that its page has failed, so its server is asked once more. "doubtful" is a server that gives
 * no answer: it is most likely down, but may only be one that hides its replies from other sites.
 */
export async function pageHealth(url: string): Promise<'sound' | 'failed' | 'doubtful'> {
  const ask = (mode: RequestMode) => fetch(url, { method: 'HEAD', mode, referrerPolicy: 'no-referrer' })
  try {
    const { status } = await ask('cors').catch(() => ask('no-cors'))
    return FAILED.includes(status) ? 'failed' : 'sound'
  } catch {
    return 'doubtful'
  }
}
