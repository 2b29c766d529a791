import { systemStore } from '@/core'
import { onEvent } from '@/platform'
import { realTimer } from '../engine/contracts'
import { createLogbook } from '../engine/logbook'
import { debLocking, saveStudyLog, startStudy } from '../requests'

function openLogbook() {
  const token = systemStore.userToken
  const loggedIn = () => systemStore.userToken === token
  // A save that has waited must not leave under the next login.
  const own =
    <In, Out>(call: (data: In) => Promise<Out>) =>
    (data: In) =>
      loggedIn() ? call(data) : Promise.reject(new Error('The login has ended'))
  const server = { startStudy: own(startStudy), saveStudyLog: own(saveStudyLog), debLocking: own(debLocking) }
  const logbook = createLogbook(server, realTimer)
  /** When the saves of each project's last visit will have been answered. */
  const visits = new Map<string, Promise<unknown>>()
  return {
    ...logbook,
    loggedIn,
    endVisit: (projectKey: string) => void visits.set(projectKey, logbook.settled()),
    lastVisit: (projectKey: string) => visits.get(projectKey),
  }
}

let logbook: ReturnType<typeof openLogbook> | undefined

onEvent('appHide', () => logbook?.closeAtOnce())

/** The logbook of whoever is logged in now. */
export function logbookOfLogin() {
  if (!logbook?.loggedIn()) logbook = openLogbook()
  return logbook
}
