import { systemStore } from '@/core'
import { onEvent } from '@/platform'
import { realTimer } from '../engine/contracts'
import { createStudyLine } from '../engine/studyLine'
import { debLocking, saveStudyLog, startStudy } from '../requests'

function createLine() {
  const token = systemStore.userToken
  const loggedIn = () => systemStore.userToken === token
  // A save that has waited must not leave under the next login.
  const own =
    <In, Out>(call: (data: In) => Promise<Out>) =>
    (data: In) =>
      loggedIn() ? call(data) : Promise.reject(new Error('The login has ended'))
  const server = { startStudy: own(startStudy), saveStudyLog: own(saveStudyLog), debLocking: own(debLocking) }
  const line = createStudyLine(server, realTimer)
  /** When the saves of each project's last visit will have been answered. */
  const visits = new Map<string, Promise<unknown>>()
  return {
    ...line,
    loggedIn,
    endVisit: (projectKey: string) => void visits.set(projectKey, line.settled()),
    lastVisit: (projectKey: string) => visits.get(projectKey),
  }
}

let line: ReturnType<typeof createLine> | undefined

onEvent('appHide', () => line?.closeAtOnce())

/** The study line of whoever is logged in now. */
export function lineOfLogin() {
  if (!line?.loggedIn()) line = createLine()
  return line
}
