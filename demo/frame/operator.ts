import { SECOND } from './clock'
import { running } from './environment'
import { rows } from './store'

export const actions = new Map<string, (...args: never[]) => unknown>()

/**
 * Something that the platform's staff would do. A journey calls the returned function; from outside it is
 * `POST /demo/<name>` with the arguments as a JSON list.
 */
export function action<Act extends (...args: never[]) => unknown>(name: string, act: Act): Act {
  if (actions.has(name)) throw new Error(`There are two actions named ${name}`)
  actions.set(name, act)
  return act
}

const waitingAudits = rows<() => void>()

export const passAudits = action('passAudits', () => {
  for (const pass of waitingAudits.all().splice(0)) pass()
})

/**
 * For a person trying the app the audit passes by itself after a moment; under the tests it waits for
 * `passAudits()`. The record may have been withdrawn or returned by then, so `pass` must look first.
 */
export function awaitAudit(pass: () => void) {
  waitingAudits.add(pass)
  if (running.attended) setTimeout(passAudits, 8 * SECOND).unref()
}
