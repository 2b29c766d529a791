/*
 * Works out, for one user and one bank, how each question can be filtered and how many questions
 * share the same traits. The practice filter uses the single rows from traitsOf, the bank cards
 * the counts from statisticsOf, so both rest on the same data.
 */
import type { QuestionAnswerState } from '../../src/api/answering'
import type { DifficultyStatistic, QuestionDifficulty } from '../../src/api/banks'
import { seededRandom } from '../frame'
import { answerHistory, partsOf, type Person, type Question } from '../stores'
import type { Bank } from './catalogue'

export const BANK_MODULE = 'ResourceQuestionQuestionbank'

/**
 * Normal stands twice to make it twice as likely. The pick is seeded by the question id, so a
 * question keeps its difficulty.
 */
const DIFFICULTIES: QuestionDifficulty[] = ['Easy', 'LessEasy', 'Normal', 'Normal', 'LessHard', 'Hard']

/** Each question of the bank with what a practice can be chosen by. A combo is wrong when any part of it is. */
export function traitsOf(user: Person, bank: Bank) {
  const history = answerHistory(user, { module: BANK_MODULE, projectId: bank.QuestionBankId })

  function lastState(question: Question): QuestionAnswerState {
    // Parts without an answer drop out here: one answered part decides for the whole combo, and an
    // empty list means NoAnswer.
    const states = partsOf(question).flatMap(({ id }) => history.get(id)?.lastState ?? [])
    return states.includes('Wrong') ? 'Wrong' : (states[0] ?? 'NoAnswer')
  }

  return bank.questions.map((question) => ({
    question,
    QuestionType: Number(question.QuestionBasicInfo.QuestionType),
    Difficult: seededRandom(question.id).pick(DIFFICULTIES),
    LastState: lastState(question),
  }))
}

export function statisticsOf(user: Person, bank: Bank): DifficultyStatistic[] {
  const entries = new Map<string, DifficultyStatistic>()
  for (const { QuestionType, Difficult, LastState } of traitsOf(user, bank)) {
    // Three questions, two of them alike in all three traits, give two entries with Number 2 and
    // 1.
    const key = [QuestionType, Difficult, LastState].join()
    entries.set(key, { QuestionType, Difficult, LastState, Number: (entries.get(key)?.Number ?? 0) + 1 })
  }
  return [...entries.values()]
}
