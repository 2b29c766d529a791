import { apiClient } from '../../demo/frame/client'
import type { Addresses } from '../../demo/frame/environment'
import {
  disturbances,
  matchesPath,
  requestLog,
  type Failure,
  type LoggedRequest,
} from '../../demo/frame/traffic'
import { account, endSessions, issueToken, type Account } from '../../demo/stores'
import type { Endpoint } from '../../src/api/endpoint'

/** An endpoint, or the path of a login-service operation or a file handler. */
type Target<In = unknown, Out = unknown> = Endpoint<In, Out> | string | RegExp

const pathOf = (target: Target) => (typeof target === 'object' && 'path' in target ? target.path : target)

/** Steers the deployment. It runs in this process, so its stores and actions can be imported as well. */
export function steer(addresses: Addresses) {
  const as = (name: Account) => ({ call: apiClient(addresses.app, issueToken(account(name))) })
  const call: ReturnType<typeof apiClient> = (...request) => as('learner').call(...request)
  const requests = <In>(target: Target<In>) =>
    requestLog.filter(({ path }) => matchesPath(pathOf(target), path)) as LoggedRequest<In>[]

  return {
    addresses,
    /** Calls an endpoint as `learner`. */
    call,
    as,
    /** What was sent to the endpoint so far, decrypted, oldest first. */
    requests,
    lastData: <In>(target: Target<In>) => requests(target).at(-1)?.data,
    expireTokens: (name: Account = 'learner') => endSessions(account(name)),

    /** Fails the next calls. Returns a function that ends the failing early. */
    fail(target: Target, failure: Failure = 500, times = 1) {
      const planned = disturbances.add({ path: pathOf(target), failure, times })
      return () => void (planned.times = 0)
    },

    /** Answers with this `Data` in place of the handler's. */
    answer<Out>(target: Target<unknown, Out>, data: NoInfer<Out>, times = Infinity) {
      disturbances.add({ path: pathOf(target), failure: { data }, times })
    },

    delay(target: Target, ms: number, times = 1) {
      disturbances.add({ path: pathOf(target), delay: ms, times })
    },

    /** Keeps the next call waiting until the returned function is called. */
    hold(target: Target) {
      let release = () => {}
      disturbances.add({
        path: pathOf(target),
        delay: new Promise((resolve) => (release = resolve)),
        times: 1,
      })
      return release
    },
  }
}

export type Demo = ReturnType<typeof steer>
