/*
 * Runs the exam's answering page around one `ExamSession`. Loading first settles whether the
 * learner may go on, then fetches the settings and the questions, and `begin` creates the session
 * from them and from what the phone has kept. From then on, page, clock and app events go to the
 * session, which acts back through `world`. Until it exists, the optional calls drop those events.
 */
import { promiseTimeout } from '@vueuse/core'
import { watch } from 'vue'
import type { ExamAnswerSettings } from '@/api/exams'
import { onClockBreak, useBusyBox } from '@/components'
import { navigateBack, redirectTo, t, toastError, useAlive, useQuery } from '@/core'
import { useAnswering, type Answering } from '@/features/answering'
import { prepareFaceCheck, useExamFaceCompare } from '@/features/face'
import { atCamera, onEvent, onUnload, showToast, usePage, useScreenAwake } from '@/platform'
import { FACE_CHECK_MODULE } from '../modules'
import { forgetStart, lookUpAttempt } from '../openAttempt'
import { questionOrder } from '../questionOrder'
import { getAnswerExamInfo, getExamQuestions, saveExamState, submitExam } from '../requests'
import { ExamSession, RETRY_SECONDS, SAVE_SECONDS, type SessionWorld } from './examSession'
import { unsavedOf } from './unsaved'
import { useReadmission } from './useReadmission'

/** How long the learner is kept waiting to be told whether the attempt is closed. */
const LOOK_UP_PATIENCE = 10_000

/** Joins an `ExamSession` to the answering page, the server, the face checks and the phone. */
export function useExamSitting() {
  const {
    workId = '',
    examId = '',
    moduleId = '',
    examPurpose,
    examTimes,
  } = useQuery<'/pages/exam/study/study'>()
  const exam = { examId, moduleId, examPurpose, examTimes }
  const attempt = { ExamId: examId, WorkId: workId, ModuleId: moduleId }
  const { inFront, resumed } = usePage()
  const alive = useAlive()
  const readmit = useReadmission({ ...exam, workId })
  const whileBusy = useBusyBox()
  const unsaved = unsavedOf(workId)
  // A resumed page has to pass `readmit` before it gets its paper; a fresh one does not. Once
  // true, it lets a repeated load go straight to the questions.
  let admitted = !resumed
  let wasLeft = false
  let settings: ExamAnswerSettings | undefined
  /** Missing until the questions are there, so that no empty list is ever saved. */
  let session: ExamSession | undefined

  const answering: Answering = useAnswering({
    title: t('pages.exam.study.study.title'),
    clock: {},
    load,
    onLoadError: toastError,
    onLoaded: () => settings && begin(settings),
    onSubmitAsked: () => session?.submit(),
    // A countdown that overslept proves nothing about the time left, so the session asks the
    // server instead of handing in at once.
    onTimeUp: (overslept) => (overslept ? session?.doubtClock() : session?.timeUp()),
    // A paper that did not come holds nobody: the attempt can be continued from its confirmation.
    leave: () =>
      session || answering.loading.value ? showToast(t('pages.exam.study.study.backTip')) : navigateBack(),
  })
  const { paper, clock, submitted } = answering
  prepareFaceCheck(() => !answering.loading.value && settings?.IsFaceAuth)
  useScreenAwake(() => paper.total > 0 && !submitted.value)

  const { dialogCompare, owe } = useExamFaceCompare({
    request: () => ({ ModuleId: FACE_CHECK_MODULE, ProjectId: settings?.ProjectId, RecordId: workId }),
    randomCompare: () =>
      clock.running.value &&
      !submitted.value &&
      !!(settings?.IsFaceAuth && settings.FaceAuthRandomEnable && settings.ProjectId),
    // The face checks are told 30 seconds less than the clock shows: 70 when 100 are left, and
    // zero or less in the last half minute.
    remainTimes: () => clock.getTime() - SAVE_SECONDS,
    onAnnounce: () => session?.checkAnnounced(),
    onRandomCheck: (outcome) => session?.checkEnded(outcome),
  })

  const world: SessionWorld = {
    workId,
    answers: answering.answers,
    setAnswers: paper.setAnswers,
    keep: unsaved.write,
    server: {
      save: saveExamState,
      submit: submitExam,
      isClosed,
    },
    whileHandingIn: (work) => whileBusy(t('pages.personal.questionnaire.index.add.loding'), work),
    clock,
    checkFace: dialogCompare,
    onTimeUp: paper.close,
    onTooEarly: () => showToast(t('pages.exam.study.study.tip')),
    onFailure: toastError,
    onHandedIn: showJudging,
  }

  // `submitted` is set before the redirect, since it ends the random checks and the leave warnings
  // while the page is still there. A redirect that fails is tried again every 5 seconds for as
  // long as the page lives.
  async function showJudging(time?: number) {
    submitted.value = true
    const open = () => redirectTo('/pages/exam/judge/judge', { ...exam, workId, time }, { wait: true })
    while (alive() && !(await open())) await promiseTimeout(RETRY_SECONDS * 1000)
  }

  // Whichever settles first wins: after ten seconds without an answer the result is undefined,
  // which callers treat as not known to be closed. The look-up itself is not cancelled.
  function isClosed() {
    const patience = promiseTimeout(LOOK_UP_PATIENCE).then(() => undefined)
    return Promise.race([lookUpAttempt(attempt).then(({ closed }) => closed), patience])
  }

  // For an attempt found closed while loading, when there is no session yet whose `finish` would
  // clear what the phone has kept.
  function showResult() {
    unsaved.write()
    return showJudging()
  }

  async function load() {
    // Asking for the questions again does not take another face check.
    const entry = admitted ? 'admitted' : await readmit()
    admitted = entry === 'admitted'
    if (entry === 'handedIn') await showResult()
    if (entry === 'refused') await redirectTo('/pages/exam/confirm/confirm', exam, { wait: true })
    return admitted ? getPaper() : {}
  }

  async function getPaper() {
    try {
      settings = await getAnswerExamInfo(attempt)
      const { List } = await getExamQuestions({ WorkId: workId })
      return { List, order: questionOrder(settings, workId), canPaste: !settings.CopyEnable }
    } catch (error) {
      // A closed attempt may be the very reason for the error, so that is asked first. If it is
      // open or cannot be told, the original error goes on to `onLoadError`.
      if (!(await isClosed())) throw error
      await showResult()
      return {}
    }
  }

  function begin(rules: ExamAnswerSettings) {
    forgetStart(examId)
    // Read before `start`, which writes to the same place. `start` also merges the kept leaves
    // into the session, so `hasLeft` has to be asked after it.
    const kept = unsaved.read()
    session = new ExamSession(rules, world)
    session.start(kept)
    if (kept?.checkOwed) owe()
    // The last leave was a reload, or the closing of the app.
    if (session.hasLeft) warnOfLeaving()
  }

  function warnOfLeaving() {
    // Nothing is shown without a limit, or once the limit is reached and the attempt is being
    // handed in. With a limit of 3 and one leave, the learner reads 2.
    const left = session?.leavesLeft ?? Infinity
    if (left <= 0 || left === Infinity || submitted.value) return
    showToast(t('pages.exam.study.study.leaveTip1') + left + t('pages.exam.study.study.leaveTip2'))
  }

  watch(
    () => paper.questions,
    () => session?.keepUnsaved(),
  )
  watch(inFront, (isInFront) => {
    if (!isInFront) return session?.save()
    // The judge page took the place of a face check or a picture that lay over this page.
    if (submitted.value) return navigateBack(1, { wait: true })
  })
  onClockBreak(() => session?.doubtClock())
  // Going to the camera is no leave and just saves. `wasLeft` remembers which it was, so that
  // coming back from the camera brings no warning.
  onEvent('appHide', () => {
    wasLeft = !atCamera.value
    return wasLeft ? session?.leave() : session?.save()
  })
  onEvent('appShow', () => wasLeft && warnOfLeaving())
  onUnload(() => session?.stop())

  return answering
}
