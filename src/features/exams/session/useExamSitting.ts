import { ref, watch } from 'vue'
import type { ExamAnswerSettings } from '@/api/exams'
import { useBusyBox } from '@/components'
import { navigateBack, redirectTo, t, toastError, useQuery } from '@/core'
import { useAnswering, type Answering } from '@/features/answering'
import { useExamFaceCompare } from '@/features/face'
import { onEvent, onUnload, showToast, usePage } from '@/platform'
import { FACE_CHECK_MODULE } from '../modules'
import { questionOrder } from '../questionOrder'
import { getAnswerExamInfo, getExamQuestions, getJudgeState, saveExamState, submitExam } from '../requests'
import { ExamSession, SAVE_SECONDS, type SessionWorld } from './examSession'
import { unsavedOf } from './unsaved'

/** Joins an `ExamSession` to the answering page, the server, the face checks and the phone. */
export function useExamSitting() {
  const {
    workId = '',
    examId = '',
    moduleId = '',
    examPurpose,
    examTimes,
  } = useQuery<'/pages/exam/study/study'>()
  const whileBusy = useBusyBox()
  const unsaved = unsavedOf(workId)
  const randomChecks = ref(false)
  let settings: ExamAnswerSettings | undefined
  /** Missing until the questions are there, so that no empty list is ever saved. */
  let session: ExamSession | undefined

  const answering: Answering = useAnswering({
    title: t('pages.exam.study.study.title'),
    clock: {},
    load,
    onLoadError: toastError,
    onLoaded: () => settings && begin(settings),
    onSubmitAsked: () => session?.handIn(),
    onTimeUp: () => session?.timeUp(),
    // A paper that did not come holds nobody: the attempt can be continued from its confirmation.
    leave: () =>
      session || answering.loading.value ? showToast(t('pages.exam.study.study.backTip')) : navigateBack(),
  })
  const { paper, clock, submitted } = answering

  const { dialogCompare } = useExamFaceCompare({
    request: () => ({ ModuleId: FACE_CHECK_MODULE, ProjectId: settings?.ProjectId, RecordId: workId }),
    randomCompare: () => randomChecks.value && !submitted.value,
    remainTimes: () => clock.getTime() - SAVE_SECONDS,
    onRandomCheck: (outcome) => outcome === 'error' && session?.randomCheckFailed(),
  })

  const world: SessionWorld = {
    workId,
    answers: answering.answers,
    keep: unsaved.write,
    server: {
      save: saveExamState,
      // Behind the box no answer can change while the list is on its way.
      submit: (progress) =>
        whileBusy(t('pages.personal.questionnaire.index.add.loding'), () => submitExam(progress)),
      isClosed: async () => ['Doing', 'Complete'].includes((await getJudgeState({ WorkId: workId })).State),
    },
    clock: {
      getTime: clock.getTime,
      countDown(seconds) {
        clock.countDown(seconds)
        randomChecks.value = !!settings?.IsFaceAuth && settings.FaceAuthRandomEnable
      },
    },
    checkFace: dialogCompare,
    onTooEarly: () => showToast(t('pages.exam.study.study.tip')),
    onFailure: toastError,
    onHandedIn(time) {
      submitted.value = true
      const query = { examId, workId, moduleId, time, examPurpose, examTimes }
      void redirectTo('/pages/exam/judge/judge', query, { wait: true })
    },
  }

  async function load() {
    settings = await getAnswerExamInfo({ ExamId: examId, WorkId: workId, ModuleId: moduleId })
    const { List } = await getExamQuestions({ WorkId: workId })
    return { List, order: questionOrder(settings, workId), canPaste: !settings.CopyEnable }
  }

  function begin(rules: ExamAnswerSettings) {
    const { Answers = [], MoveOutTimes = 0 } = unsaved.read() ?? {}
    paper.setAnswers(Answers)
    const AlreadyMoveOutTimes = Math.max(rules.AlreadyMoveOutTimes ?? 0, MoveOutTimes)
    session = new ExamSession({ ...rules, AlreadyMoveOutTimes }, world)
    session.start()
  }

  function warnOfLeaving() {
    const left = session?.leavesLeft ?? Infinity
    if (left <= 0 || left === Infinity || submitted.value) return
    showToast(t('pages.exam.study.study.leaveTip1') + left + t('pages.exam.study.study.leaveTip2'))
  }

  watch(
    () => paper.questions,
    () => session?.keepUnsaved(),
  )
  watch(usePage().inFront, (inFront) => {
    if (!inFront) return session?.save()
    // The judge page took the place of a face check or a picture that lay over this page.
    if (submitted.value) return navigateBack(1, { wait: true })
  })
  onEvent('appHide', () => session?.leave())
  onEvent('appShow', warnOfLeaving)
  onUnload(() => session?.stop())

  return answering
}
