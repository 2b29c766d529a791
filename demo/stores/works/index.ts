/*
 * Stores the works, gives them out by owner, makes up past ones and sums up a user's answers. A
 * work's verdicts and grant are computed from its saved answers, so the histories and the seeded
 * points follow from the works and need no upkeep of their own.
 */
import dayjs from 'dayjs'
import type { QuestionAnswerState } from '../../../src/api/answering'
import { dateText, now, SECOND, timeOf } from '../../frame/clock'
import { seededRandom } from '../../frame/random'
import { refuse } from '../../frame/refusal'
import { table } from '../../frame/store'
import type { Person } from '../people'
import { grants } from '../points'
import { partsOf, type Question } from '../questions'
import { wrongAnswerTo } from './judging'
import { Work, type WorkSpec } from './work'

export { judgeAnswer, wrongAnswerTo } from './judging'
export { Work, type WorkSpec }

type WorkFilter = Partial<Pick<WorkSpec, 'module' | 'projectId'>>

const stored = table<Work>('id')

export const works = {
  ...stored,
  create: (user: Person, spec: WorkSpec) => stored.add(new Work(user, spec)),

  // An unknown id and another user's work get the same refusal.
  ownedBy(user: Person, id: string) {
    const work = stored.byId(id)
    return work?.user.UserId === user.UserId ? work : refuse('答题记录不存在', 'NotFound')
  },

  /** The user's submitted works, oldest first. */
  submittedBy: (user: Person, { module, projectId }: WorkFilter = {}) =>
    stored
      .filter((work) => work.user.UserId === user.UserId && work.submittedAt)
      .filter(
        ({ spec }) => (!module || spec.module === module) && (!projectId || spec.projectId === projectId),
      )
      .sort((a, b) => a.submittedAt! - b.submittedAt!),
}

// `pastWork` sets the submission time itself and never calls `submit`, so the points of seeded
// works reach the ledger here. A work without a grant adds nothing.
grants.seed(() => works.all().flatMap((work) => work.grant ?? []))

/** For `works.seed`: a work submitted at the date text `at`, with `wrong` mistakes. */
export function pastWork(user: Person, spec: WorkSpec, { at, wrong = 0 }: { at: string; wrong?: number }) {
  // Not stored here; the caller adds it to the table.
  const work = new Work(user, spec)
  // By how long ago it was, so that the figures are the same every day.
  const daysAgo = dayjs(now()).startOf('day').diff(at.slice(0, 10), 'day')
  const random = seededRandom(spec.projectId, daysAgo)
  const parts = spec.questions.flatMap(partsOf)
  // Essays are left out because their verdict is never "Wrong". The shuffle runs even for no
  // mistakes, so `wrong` does not change the draws after it.
  const missed = random.shuffle(parts.filter(({ Question }) => Question.BaseType !== 'Essay')).slice(0, wrong)
  const answerTo = (part: Question) => (missed.includes(part) ? wrongAnswerTo(part) : part.solution.Answer)
  // Must come before `submittedAt` is set, since `save` refuses once a work is submitted.
  work.save(parts.map((part) => ({ QuestionRecordId: part.id, Answer: answerTo(part), Done: true })))
  work.seconds = parts.length * random.int(15, 40)
  work.submittedAt = timeOf(at)
  // Counted back from the submission: 10 parts at 30 seconds each start it 300 seconds earlier.
  work.startedAt = work.submittedAt - work.seconds * SECOND
  return work
}

export interface AnswerHistory {
  question: Question
  answered: number
  wrong: number
  lastState: QuestionAnswerState
  /** The latest mistake. */
  lastWrong?: { work: Work; time: string }
}

/** How the user has fared with each question, by its id. Wrong books and statistics derive from this. */
export function answerHistory(user: Person, filter?: WorkFilter) {
  const histories = new Map<string, AnswerHistory>()
  // Oldest first, so later works overwrite `lastState` and `lastWrong`.
  for (const work of works.submittedBy(user, filter)) {
    for (const { question, AnswerState: lastState } of work.verdicts) {
      // A skipped question leaves no trace, but an essay awaiting judgment counts as answered.
      if (lastState === 'NoAnswer') continue
      const before = histories.get(question.id) ?? { question, answered: 0, wrong: 0 }
      // False unless wrong, and spreading false adds nothing, so an earlier mistake stays. Wrong,
      // then right, gives `answered` 2, `wrong` 1 and `lastState` "Right".
      const mistake = lastState === 'Wrong' && {
        wrong: before.wrong + 1,
        lastWrong: { work, time: dateText(work.submittedAt) },
      }
      histories.set(question.id, { ...before, ...mistake, answered: before.answered + 1, lastState })
    }
  }
  return histories
}
