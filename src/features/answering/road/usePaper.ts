import { computed, reactive, ref, shallowRef } from 'vue'
import type { QuestionRecord, UserAnswer } from '@/api/answering'
import { setQuestionUserAnswer, type AnswerFields } from '../questions/answers'
import type { WorkType } from '../questions/looks'
import {
  idOf,
  prepareQuestionList,
  type PreparedQuestion,
  type QuestionListOptions,
} from '../questions/questionList'

/** The questions on a page: their answers, the one on screen, and which have revealed their solution. */
export function usePaper(mode: WorkType) {
  // Shallow, and replaced on every change: a bank's thousand questions are not worth a proxy each.
  const questions = shallowRef<PreparedQuestion[]>([])
  const revealed = shallowRef<PreparedQuestion[]>([])
  const current = ref(0)
  const closed = ref(false)

  function open(records: QuestionRecord[], order?: QuestionListOptions) {
    questions.value = prepareQuestionList(records, order)
    revealed.value = []
    current.value = 0
  }

  function answer(question: PreparedQuestion, fields: AnswerFields) {
    if (!closed.value) setAnswers([{ ...fields, QuestionRecordId: idOf(question) }])
  }

  function setAnswers(answers: UserAnswer[]) {
    for (const given of answers) setQuestionUserAnswer(questions.value, given.QuestionRecordId, given)
    questions.value = [...questions.value]
  }

  /** An index beyond either end leads to that end. */
  function jumpTo(index: number) {
    current.value = Math.max(0, Math.min(index, questions.value.length - 1))
  }

  function reveal(question: PreparedQuestion) {
    if (modeOf(question) === 'Practice') revealed.value = [...revealed.value, question]
  }

  const modeOf = (question: PreparedQuestion): WorkType => (revealed.value.includes(question) ? 'Show' : mode)

  return reactive({
    mode,
    questions,
    revealed,
    current,
    /** The time is up: no answer may change any more. */
    closed,
    close: () => void (closed.value = true),
    /** Sub-questions do not count. */
    total: computed(() => questions.value.at(-1)?.QuestionNumber ?? 0),
    open,
    answer,
    setAnswers,
    jumpTo,
    reveal,
    modeOf,
  })
}

export type OpenPaper = ReturnType<typeof usePaper>
