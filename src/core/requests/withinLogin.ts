import { systemStore } from '../systemStore'

/** For whoever waits for a login that is over: its pages are about to be replaced, and their handlers must not run. */
export const cutOff = () => new Promise<never>(() => {})

/**
 * What is waited for on behalf of the learner. It never settles once the login has ended in which it began: whatever
 * follows would go on under the next user's token.
 */
export function withinLogin<Result>(work: Promise<Result>): Promise<Result> {
  const token = systemStore.userToken
  return work.finally(() => token !== systemStore.userToken && cutOff())
}
