import { useOnline, useTimeoutFn } from '@vueuse/core'
import { onScopeDispose, shallowRef, watch } from 'vue'
import {
  clearCache,
  endLogin,
  errorMessage,
  HOME_PAGE,
  locale,
  preloadPage,
  refreshServerTime,
  reLaunch,
  setLanguage,
  setting,
  systemStore,
} from '@/core'
import { removePassword, showToast, usePage } from '@/platform'
import { checks, LOGIN_DELAY, openLinkedPage, type Check, type Ending, type Screen } from './checks'
import { askForUiPackage } from './uiPackage'

/** A silent server holds a request up for a minute, which nobody need sit through. */
const PATIENCE = 10_000

/** Runs the checks. The first that does not pass shows its own way on. */
export function useStartupChain() {
  const { inFront } = usePage()
  const online = useOnline()
  const screen = shallowRef<Screen>({})
  const show = (next: Screen) => (screen.value = next)
  const patience = useTimeoutFn(() => show({ stuck: true }), PATIENCE, { immediate: false })
  let run = new AbortController()
  let askAgain: () => unknown = loadApp

  /** The first answer counts, however often the learner has it asked for. */
  function answerOf({ ask, failure = '' }: Check, signal: AbortSignal) {
    return new Promise<Ending | void>((resolve) => {
      let latest: unknown
      askAgain = () => {
        // The agreements stay until the checks have ended.
        if (!screen.value.agreeList) show({})
        patience.start()
        const answer = (latest = ask())
        answer.then(resolve, (error) => {
          if (signal.aborted || answer !== latest) return
          showToast(failure + errorMessage(error, ''))
          show({ stuck: true })
        })
      }
      askAgain()
    })
  }

  /** A newer run cancels an older one, unless that is already installing a package. */
  async function loadApp() {
    if (screen.value.download) return
    run.abort()
    const { signal } = (run = new AbortController())

    if (!setting.currentLanguageState && locale.value !== 'zh-Hans') void setLanguage('zh-Hans')
    clearCache()
    if (systemStore.userToken) {
      preloadPage(HOME_PAGE)
      void refreshServerTime()
      askForUiPackage()
    }

    for (const check of checks) {
      const ending = await answerOf(check, signal)
      if (signal.aborted) return
      if (!ending) continue
      patience.stop()
      askAgain = loadApp
      show({})
      return ending(show, signal)
    }
    if (await reLaunch(HOME_PAGE, {}, { wait: true })) await openLinkedPage()
  }

  function refuseAgreements() {
    show({})
    run.abort()
    void removePassword()
    return endLogin({ keep: ['recordLogin'], delay: LOGIN_DELAY })
  }

  /** Keeps what has passed, and asks the late check once more. */
  function refresh() {
    // Else the late request would be shared.
    clearCache()
    askAgain()
  }

  // What was asked before the network went away may never be answered.
  watch(online, (back) => back && inFront.value && loadApp())
  onScopeDispose(() => run.abort())
  return { online, screen, loadApp, refresh, refuseAgreements }
}
