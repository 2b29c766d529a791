import { RandomMode, type ExamAnswerSettings } from '@/api/exams'

/** Seeded with the attempt, so that it shows the same order whenever it is opened. */
export const questionOrder = (settings: ExamAnswerSettings, workId: string) => ({
  randomQuestion: !!(settings.RandomMode & RandomMode.Question),
  randomOption: !!(settings.RandomMode & RandomMode.Option),
  randomSeed: workId,
  typeArray: settings.QuestionTypeOrder,
})
