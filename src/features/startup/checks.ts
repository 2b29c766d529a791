import { IN_SERVICE, type Agreement } from '@/api/startup'
import {
  admitLink,
  checkModule,
  claimStoredRecords,
  endLogin,
  errorMessage,
  isRefusal,
  navigateTo,
  peekLink,
  recordsAreHeld,
  redirectTo,
  routeTable,
  setting,
  systemStore,
  takeLink,
  type RoutePath,
} from '@/core'
import { appManifest, showToast, type TransferProgress } from '@/platform'
import { getAgreementList, getServerUpdateState, isNeedChangePassword, isNeedTwoStepAuth } from './requests'
import { namedUiPackage, updateUiPackage } from './uiPackage'

export const LOGIN_DELAY = 300
/** The launch screen is the loading view too: at a cold start the wait began while the code was loading. */
let launched = false
const OPEN_WITHOUT_LOGIN = /^\/pages\/(login(local)?|other)\//

/** What the start page shows in place of the loading view. */
export interface Screen {
  /** The server is silent or has refused a check: the learner is offered to try again. */
  stuck?: boolean
  /** The app itself must be updated first. */
  tooOld?: boolean
  /** Not all of these have been agreed to. */
  agreeList?: Agreement[]
  /** Of a UI package. */
  download?: TransferProgress
}

/** What follows in place of the next check. */
export type Ending = (show: (screen: Screen) => void, signal: AbortSignal) => unknown

export interface Check {
  /** Resolves with nothing to go on. It may be asked twice at a time, so what comes of it waits for its ending. */
  ask: () => Promise<Ending | void>
  /** What the learner reads before the reason of a failure. */
  failure?: string
}

export async function openLinkedPage() {
  const link = takeLink()
  const resumed = link?.login !== undefined
  if (link) await navigateTo(link.path, link.query, { wait: true, motion: 'none', resumed })
}

async function checkToken(): Promise<Ending | void> {
  const alreadyWaited = launched ? 0 : Math.min(performance.now(), LOGIN_DELAY)
  launched = true
  if (systemStore.userToken) return
  return async (_, signal) => {
    const link = peekLink()
    await endLogin({
      keep: recordsAreHeld() ? 'allButLogin' : ['recordLogin', 'rememberLogin'],
      delay: LOGIN_DELAY - alreadyWaited,
      signal,
    })
    // A link from outside waits for the login.
    if (link?.login === '' && OPEN_WITHOUT_LOGIN.test(link.path)) await openLinkedPage()
  }
}

async function checkAppVersion(): Promise<Ending | void> {
  if (appManifest.versionCode < (setting.minRuntimeVersion ?? 0)) return (show) => show({ tooOld: true })
}

async function checkService(): Promise<Ending | void> {
  const { State } = await getServerUpdateState()
  if (State !== IN_SERVICE) return () => redirectTo('/pages/app/onupdate/onupdate', {}, { wait: true })
}

const AGREEMENTS_FAILED = '检查用户协议失败！'

async function checkAgreement(): Promise<Ending | void> {
  try {
    const agreeList = (await getAgreementList())?.List ?? []
    if (agreeList.every((agreement) => agreement.HaveAgree)) return
    return (show) => {
      showToast('您还未同意用户协议')
      show({ agreeList })
    }
  } catch (error) {
    // Without an answer nothing is known about the login, and an exam may be waiting for it.
    if (!isRefusal(error)) throw error
    return (_, signal) => {
      showToast(AGREEMENTS_FAILED + errorMessage(error, ''))
      return endLogin({ keep: 'allButLogin', delay: LOGIN_DELAY, signal })
    }
  }
}

const pendingStep = (isNeeded: () => Promise<boolean>, path: RoutePath, failure: string): Check => ({
  failure,
  async ask() {
    if (!(await isNeeded())) return
    return () => {
      // After a reload on this very page, it must not open once more when the chain has passed.
      if (peekLink()?.path === path) takeLink()
      return navigateTo(path, {}, { wait: true })
    }
  },
})

/** A link to a module that the user lacks just leads home. */
async function checkLink() {
  const link = peekLink()
  if (!link || link.login) return
  const allowed = await checkModule(routeTable[link.path].moduleId).catch(() => false)
  if (peekLink() !== link) return
  if (allowed) admitLink()
  else takeLink()
}

async function checkUiPackage(): Promise<Ending | void> {
  const named = await namedUiPackage()
  if (!named) return
  return async (show) => {
    show({ download: { percent: 0, written: 0, expected: 0 } })
    await updateUiPackage(named, (download) => show({ download }))
    show({})
  }
}

/** Between a start or a login and the home page, in this order. */
export const checks: Check[] = [
  { ask: checkToken },
  { ask: checkAppVersion },
  { ask: checkService },
  { ask: checkAgreement, failure: AGREEMENTS_FAILED },
  pendingStep(isNeedTwoStepAuth, '/pages/login/twoStepAuth/index', '检查登录安全性失败：'),
  pendingStep(isNeedChangePassword, '/pages/personal/password/index', '检查账户安全性失败！'),
  { ask: claimStoredRecords },
  { ask: checkLink },
  { ask: checkUiPackage },
]
