import { useOnline, useTimeoutFn } from '@vueuse/core'
import { onScopeDispose, ref, watch } from 'vue'
import { IN_SERVICE, type Agreement } from '@/api/startup'
import {
  checkModule,
  claimStoredRecords,
  clearCache,
  endLogin,
  errorMessage,
  HOME_PAGE,
  isRefusal,
  locale,
  navigateTo,
  peekLink,
  preloadPage,
  recordsAreHeld,
  redirectTo,
  refreshServerTime,
  reLaunch,
  routeTable,
  setLanguage,
  setting,
  systemStore,
  takeLink,
  type RoutePath,
} from '@/core'
import { appManifest, removePassword, showToast, usePage, type TransferProgress } from '@/platform'
import { getAgreementList, getServerUpdateState, isNeedChangePassword, isNeedTwoStepAuth } from './requests'
import { findUiPackage, updateUiPackage } from './uiPackage'

const LOGIN_DELAY = 300
/** A silent server holds a request up for a minute, which nobody need sit through. */
const PATIENCE = 10_000
/** The launch screen is the loading view too: at a cold start the wait began while the code was loading. */
let launched = false
const OPEN_WITHOUT_LOGIN = /^\/pages\/(login(local)?|other)\//

/** Resolves true to go on. After each `await` it must see that `signal` has not been aborted. */
type Check = (signal: AbortSignal) => boolean | Promise<boolean>

/** The checks between a start or a login and the home page. The first that fails shows its own way on. */
export function useStartupChain() {
  const { inFront } = usePage()
  const online = useOnline()
  /** The server is silent or has refused a check: the learner is offered to try again. */
  const stuck = ref(false)
  const patience = useTimeoutFn(() => (stuck.value = true), PATIENCE, { immediate: false })
  const showUpdateApp = ref(false)
  const downloadProgress = ref<TransferProgress>()
  const agreeList = ref<Agreement[]>([])
  const askAgreement = ref(false)
  let run = new AbortController()
  let updating = false

  async function openLinkedPage() {
    const link = takeLink()
    const resumed = link?.login !== undefined
    if (link) await navigateTo(link.path, link.query, { wait: true, motion: 'none', resumed })
  }

  function stop(signal: AbortSignal, failure: string, error: unknown): false {
    if (signal.aborted) return false
    showToast(failure + errorMessage(error, ''))
    stuck.value = true
    askAgreement.value = false
    return false
  }

  const checkToken: Check = async (signal) => {
    const alreadyWaited = launched ? 0 : Math.min(performance.now(), LOGIN_DELAY)
    launched = true
    if (systemStore.userToken) return true
    const link = peekLink()
    await endLogin({
      keep: recordsAreHeld() ? 'allButLogin' : ['recordLogin', 'rememberLogin'],
      delay: LOGIN_DELAY - alreadyWaited,
      signal,
    })
    // A link from outside waits for the login.
    if (link?.login === '' && OPEN_WITHOUT_LOGIN.test(link.path)) await openLinkedPage()
    return false
  }

  const updateApplication: Check = () => {
    showUpdateApp.value = appManifest.versionCode < (setting.minRuntimeVersion ?? 0)
    return !showUpdateApp.value
  }

  const checkUiPackage: Check = async (signal) => {
    const found = await findUiPackage()
    if (!found || signal.aborted) return !found
    updating = true
    patience.stop()
    await updateUiPackage(found, (progress) => (downloadProgress.value = progress))
    updating = false
    return false
  }

  const checkApiServerInfo: Check = async (signal) => {
    if ((await getServerUpdateState()).State === IN_SERVICE) return true
    if (!signal.aborted) await redirectTo('/pages/app/onupdate/onupdate', {}, { wait: true })
    return false
  }

  const checkAgreement: Check = async (signal) => {
    try {
      agreeList.value = (await getAgreementList())?.List ?? []
    } catch (error) {
      // Without an answer nothing is known about the login, and an exam may be waiting for it.
      if (!isRefusal(error)) return stop(signal, '检查用户协议失败！', error)
      if (signal.aborted) return false
      showToast(`检查用户协议失败！${errorMessage(error, '')}`)
      await endLogin({ keep: 'allButLogin', delay: LOGIN_DELAY, signal })
      return false
    }
    if (signal.aborted || agreeList.value.every((agreement) => agreement.HaveAgree)) return true
    showToast('您还未同意用户协议')
    askAgreement.value = true
    return false
  }

  function pendingStep(isNeeded: () => Promise<boolean>, path: RoutePath, failure: string): Check {
    return async (signal) => {
      try {
        if (!(await isNeeded())) return true
        if (signal.aborted) return false
        // After a reload on this very page, it must not open once more when the chain has passed.
        if (peekLink()?.path === path) takeLink()
        await navigateTo(path, {}, { wait: true })
        return false
      } catch (error) {
        return stop(signal, failure, error)
      }
    }
  }

  const checkTwoStep = pendingStep(
    isNeedTwoStepAuth,
    '/pages/login/twoStepAuth/index',
    '检查登录安全性失败：',
  )
  const checkPassword = pendingStep(
    isNeedChangePassword,
    '/pages/personal/password/index',
    '检查账户安全性失败！',
  )

  const claimRecords: Check = (signal) =>
    claimStoredRecords().then(
      () => true,
      (error) => stop(signal, '', error),
    )

  /** It never stops the chain: a link to a module that the user lacks just leads home. */
  const checkLink: Check = async () => {
    const link = peekLink()
    const allowed =
      !link || link.login || (await checkModule(routeTable[link.path].moduleId).catch(() => false))
    if (!allowed && peekLink() === link) takeLink()
    return true
  }

  const checks = [
    checkToken,
    updateApplication,
    checkUiPackage,
    checkApiServerInfo,
    checkAgreement,
    checkTwoStep,
    checkPassword,
    claimRecords,
    checkLink,
  ]

  /** A newer run cancels an older one, unless that is already installing a package. */
  async function loadApp() {
    if (updating) return
    run.abort()
    const { signal } = (run = new AbortController())

    if (!setting.currentLanguageState && locale.value !== 'zh-Hans') void setLanguage('zh-Hans')
    stuck.value = false
    patience.start()
    clearCache()
    if (systemStore.userToken) {
      preloadPage(HOME_PAGE)
      void refreshServerTime()
    }

    for (const check of checks) {
      const passed = await check(signal)
      if (signal.aborted) return
      if (!passed) return patience.stop()
    }
    if (await reLaunch(HOME_PAGE, {}, { wait: true })) await openLinkedPage()
  }

  function refuseAgreements() {
    askAgreement.value = false
    run.abort()
    void removePassword()
    return endLogin({ keep: ['recordLogin'], delay: LOGIN_DELAY })
  }

  // What was asked before the network went away may never be answered.
  watch(online, (back) => back && inFront.value && !askAgreement.value && loadApp())
  onScopeDispose(() => run.abort())
  return {
    online,
    stuck,
    showUpdateApp,
    downloadProgress,
    agreeList,
    askAgreement,
    loadApp,
    refuseAgreements,
  }
}
