/*
 * Judges an answer text against a question's solution, and makes up answers that fail. Both sides
 * are split at semicolons, trimmed and lower-cased before they are compared.
 */
import type { QuestionAnswerState } from '../../../src/api/answering'
import type { Question } from '../questions'

/**
 * Keeps empty parts, so that later blanks hold their places.
 */
const blanksOf = (answer: string) => answer.split(';').map((part) => part.trim().toLowerCase())
/**
 * "C;A;B" and "a;b;c" both become "a,b,c".
 */
const lettersOf = (answer: string) => [...new Set(blanksOf(answer))].filter(Boolean).sort().join()

/** Choices count as sets. Blanks earn their share one by one, but only all together are right. */
export function judgeAnswer(
  question: Question,
  answer = '',
): { AnswerState: QuestionAnswerState; Score: number } {
  const { BaseType } = question.Question
  if (BaseType === 'Combo') return { AnswerState: 'NoNeed', Score: 0 }
  // Comes before the essay check, so an empty essay is not left awaiting judgment.
  if (!answer.trim()) return { AnswerState: 'NoAnswer', Score: 0 }
  if (BaseType === 'Essay') return { AnswerState: 'OnJudge', Score: 0 }

  const right = question.solution.Answer
  const given = blanksOf(answer)
  const hits =
    BaseType === 'FillInTheBlanks'
      ? blanksOf(right).map((part, index) => part === given[index])
      : [lettersOf(answer) === lettersOf(right)]
  // One of two blanks right gives 0.5, so 2 of 4 points.
  const share = hits.filter(Boolean).length / hits.length
  return {
    AnswerState: share === 1 ? 'Right' : 'Wrong',
    Score: share * question.QuestionBasicInfo.QuestionScore,
  }
}

/**
 * Fits solutions with several letters too: "A;C" gets "A", which is wrong as a set. Not meant for
 * essays, which are never judged wrong.
 */
export function wrongAnswerTo({ Question, solution }: Question) {
  if (!Question.Options) return '不清楚'
  return solution.Answer === 'A' ? 'B' : 'A'
}
