/*
 * Holds the state of the study page and ties the project's chapters, the study engine, the logbook
 * and the lesson loader together. Once the project is ready a chapter is started, the engine opens
 * a log for it, and only then is its lesson looked up and shown. Whatever ends playing goes
 * through `stop`, which closes the log, clears what was shown and records the reason. Going to the
 * background and leaving the page take the same path.
 */
import { computed, onScopeDispose, reactive, ref, shallowRef } from 'vue'
import type { StudyRefusal, StudyWare } from '@/api/courses'
import { signWhenSlow, useCountdown } from '@/components'
import { isApiError, isRefusal, sum, toastError } from '@/core'
import { appInForeground, onEvent, showToast } from '@/platform'
import { createStudyEngine } from '../engine/studyEngine'
import { loadLesson, Unplayable, type Lesson } from '../players/lesson'
import { logbookOfLogin } from './logbookOfLogin'
import { lossesOf } from './losses'
import type { StudySetup } from './studyQuery'
import { useStudyProject } from './useStudyProject'

/** Why nothing plays. */
export type StopReason = NonNullable<StudyRefusal['ErrorCode']> | 'playEnd' | 'sim' | 'close'

export type StudySession = ReturnType<typeof useStudySession>

const NEXT_AFTER_SECONDS = 5

/**
 * A failure that is no API error becomes 'Error'. Otherwise the server's code wins, and
 * 'Forbidden' without a code becomes 'NoAccess'.
 */
function reasonOf(failure: unknown): StopReason {
  if (!isApiError<StudyRefusal>(failure)) return 'Error'
  return failure.Data?.ErrorCode ?? (failure.State === 'Forbidden' ? 'NoAccess' : 'Error')
}

/** What the study page plays, and why it does not. A player exists only while its chapter's log is open. */
export function useStudySession(setup: StudySetup) {
  const current = ref<StudyWare>()
  const lesson = shallowRef<Lesson>()
  const stopped = ref<StopReason>()
  /** What the server said as it refused to go on. */
  const refusal = ref('')
  const check = ref<'demanded' | 'passed'>()
  /** The player waits for a server that is silent. */
  const waiting = ref(false)
  /** The app has been in the background, and the learner has not yet agreed to go on. */
  const interrupted = ref(false)
  /** How many logs have been asked for. */
  const logs = ref(0)
  /** Grows whenever what was playing is given up. */
  let turn = 0
  const countdown = useCountdown(next)

  // Neither callback may run during this call: they use `losses` and `engine`, which are declared
  // further down and cannot be read before then.
  const { projectKey, project, chapters, loading, failed, reload, firstChapter, remember } = useStudyProject(
    setup,
    {
      onReady() {
        void losses.catchUp(chapters.value)
        // While interrupted, the chapters are loaded but nothing starts until `replay`.
        if (!interrupted.value) start(firstChapter())
      },
      onError: (failure) => stop(reasonOf(failure)),
    },
  )
  const position = computed(() => chapters.value.findIndex(({ WareId }) => WareId === current.value?.WareId))

  const logbook = logbookOfLogin()
  const losses = lossesOf(projectKey, logbook.loggedIn)
  const engine = createStudyEngine(setup.target, logbook, {
    onOpen: show,
    onCredit() {
      // Summed over the project's whole list, not over `chapters`, which in a class holds the
      // stage's selection.
      if (project.value)
        project.value.DoneMinute = sum(project.value.WareList.map((chapter) => chapter.AlreadyStudyTime))
    },
    onWait: (waits) => (waiting.value = waits),
    onCheck(failure) {
      if (failure) toastError(failure)
      check.value = 'demanded'
    },
    onRelease: () => (check.value = undefined),
    onTimeout: () => stop('OnHook'),
    onClosing: losses.expect,
    onClosed: losses.tell,
    onFailure(failure) {
      // A sim chapter has no log of its own, so a failure here belongs to an earlier one and must
      // not replace the reason shown.
      if (stopped.value === 'sim') return
      stop(reasonOf(failure))
      // Set after `stop`, which empties it.
      if (isRefusal(failure)) refusal.value = failure.Message
    },
  })

  async function show(chapter: StudyWare) {
    // If `turn` has moved on when the lookup ends, another chapter was started or playing was
    // given up, and both the lesson and its failure are ignored.
    const mine = turn
    remember(chapter)
    try {
      const loaded = await loadLesson(chapter)
      if (mine === turn) lesson.value = loaded
    } catch (failure) {
      if (mine !== turn) return
      stop('Error')
      if (failure instanceof Unplayable && failure.message) showToast(failure.message)
    }
  }

  function stop(reason?: StopReason) {
    engine.end()
    countdown.stop()
    // Makes a lookup still under way in `show` worthless.
    turn++
    lesson.value = check.value = undefined
    waiting.value = false
    refusal.value = ''
    stopped.value = reason
  }

  function start(chapter?: StudyWare) {
    if (!chapter) return stop('Error')
    current.value = chapter
    // Ends the previous chapter's log before the new one is asked for. Without a reason it also
    // clears the last one.
    stop(chapter.IsSim ? 'sim' : undefined)
    if (chapter.IsSim) return
    logs.value++
    engine.start(chapter)
  }

  function next() {
    // After the last chapter it goes round to the first. With no chapters at all, `start` gets
    // undefined and stops with 'Error'.
    start(chapters.value[position.value + 1] ?? chapters.value[0])
  }

  function replay() {
    // Must come first, since after a reload `onReady` starts a chapter only when this is false.
    interrupted.value = false
    if (chapters.value.length) return start(current.value ?? firstChapter())
    stop()
    void reload()
  }

  function finish() {
    stop('playEnd')
    // With three chapters, positions 0 and 1 count down to the next one, while position 2 just
    // stays at 'playEnd'.
    if (position.value < chapters.value.length - 1) countdown.start(NEXT_AFTER_SECONDS)
  }

  function passCheck() {
    check.value = 'passed'
    void signWhenSlow(engine.passCheck())
  }

  function interrupt() {
    interrupted.value = true
    stop('close')
  }

  // The learner may have left the app while this page was on its way.
  if (!appInForeground.value) interrupt()
  onEvent('appHide', interrupt)
  onScopeDispose(() => {
    stop('close')
    logbook.endVisit(projectKey)
  })

  return reactive({
    ...setup,
    ...{
      project,
      chapters,
      loading,
      failed,
      current,
      position,
      lesson,
      stopped,
      refusal,
      check,
      waiting,
      interrupted,
      logs,
      countdown,
    },
    ...{
      start,
      stop,
      next,
      replay,
      finish,
      passCheck,
      play: engine.play,
      pause: engine.pause,
      unconfirmed: logbook.unconfirmed,
    },
  })
}
