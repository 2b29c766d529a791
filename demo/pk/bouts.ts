/*
 * Seeds a history of finished battles and works out scores, outcomes and combat standings. A bout
 * stores only questions, answers and times; who won and what it did to the standing are derived
 * anew on each call, from scoreOf through outcomeOf to standingOf and resultOf. The seeded draws
 * take their seeds from period, bout and user ids, so the same ids lead to the same history.
 */
import type { PkResultState, PkTimedAnswer, PkUserResult } from '../../src/api/pk'
import { DAY, HOUR, idOf, SECOND, seededRandom, table, timeOf } from '../frame'
import {
  account,
  CHOICE_TYPES,
  colleagues,
  judgeAnswer,
  pickQuestions,
  wrongAnswerTo,
  type Person,
  type Question,
} from '../stores'
import { periods, type Period } from './periods'

const FIRST_COMBAT = 1000
/**
 * A win followed by a loss takes a new player from 1000 to 1100 and then to 1050.
 */
const COMBAT_CHANGE = { Win: 100, Draw: 0, Lose: -50 }
export const POINTS = { Win: 2, Draw: 1, Lose: 0 }

export interface Side {
  user: Person
  recordId: string
  /** By question index. */
  answers: Required<PkTimedAnswer>[]
  absent?: boolean
}

/** A finished battle, or with one side a finished practice. */
export interface Bout {
  id: string
  period: Period
  startedAt: number
  endedAt: number
  questions: Question[]
  sides: Side[]
}

export const drawQuestions = (period: Period, seed: string) =>
  pickQuestions({ baseTypes: CHOICE_TYPES, count: period.QuestionNumber, seed })

/** How a fair player would answer. */
export function playedAnswers(questions: Question[], ...seed: (string | number)[]) {
  // About seven in ten answers are right, and each takes between 3000 and 9000 milliseconds.
  const random = seededRandom(...seed)
  return questions.map((question) => ({
    Answer: random.chance(0.7) ? question.solution.Answer : wrongAnswerTo(question),
    Millisecond: random.int(30, 90) * 100,
  }))
}

function pastBouts(period: Period): Bout[] {
  const random = seededRandom(period.PeriodId)
  const regulars = [account('learner'), account('learner2'), ...colleagues()]
  return Array.from({ length: 120 }, (_, index) => {
    const id = idOf('pk-bout', period.PeriodId, String(index))
    const questions = drawQuestions(period, id)
    // The first regular, learner, is left out of the shuffle and is put in below as the challenger
    // of every eighth bout.
    const [rival, challenger] = random.shuffle(regulars.slice(1))
    // Learner plays at index 0, 8 and so on to 112, 15 of the 120 bouts. At index 104 both sides
    // get the same seed instead of their own UserId, so answers and times are equal and the bout
    // is a draw.
    const sides = [index % 8 ? challenger! : account('learner'), rival!].map((user) => ({
      user,
      recordId: idOf(id, user.Username),
      answers: playedAnswers(questions, id, index === 104 ? 'a draw' : user.UserId),
    }))
    // Six bouts a day, an hour apart: index 13 starts 2 days and 10 hours after the period's
    // start, plus up to 50 minutes. With at most a minute of play, a bout ends before the next
    // begins, which keeps the list in order of time.
    const startedAt =
      timeOf(period.DateStart) +
      Math.floor(index / 6) * DAY +
      (9 + (index % 6)) * HOUR +
      random.int(0, 3000) * SECOND
    return { id, period, questions, sides, startedAt, endedAt: startedAt + random.int(45, 60) * SECOND }
  })
}

/** Oldest first. */
export const bouts = table<Bout>('id', () => [...periods.all()].reverse().flatMap(pastBouts))

/**
 * Users are compared as objects, so the Person must be the very one the bout holds. In a practice
 * rivalOf finds nobody.
 */
export const sideOf = (bout: Bout, user: Person) => bout.sides.find((side) => side.user === user)
export const rivalOf = (bout: Bout, user: Person) => bout.sides.find((side) => side.user !== user)

/**
 * Asking for a rival leaves practices out, so they do not count towards the standing.
 */
export const battlesOf = (user: Person, period?: Period) =>
  bouts.filter((bout) => sideOf(bout, user) && rivalOf(bout, user) && (!period || bout.period === period))

export const isRight = (question: Question, answer?: PkTimedAnswer) =>
  judgeAnswer(question, answer?.Answer).AnswerState === 'Right'

function scoreOf({ questions, period }: Bout, { answers }: Side) {
  // A question without an answer is charged the full time limit, so skipping gains no time.
  const times = questions.map((_, index) => answers[index]?.Millisecond ?? period.SecondLimit * SECOND)
  const RightCount = questions.filter((question, index) => isRight(question, answers[index])).length
  return {
    RightCount,
    WrongCount: questions.length - RightCount,
    TmCount: questions.length,
    Millisecond: times.reduce((sum, time) => sum + time, 0),
  }
}

/** More right answers win, then the shorter time. */
export function outcomeOf(bout: Bout, user: Person): PkResultState {
  const rival = rivalOf(bout, user)
  if (!rival) return 'Draw'
  const [mine, theirs] = [scoreOf(bout, sideOf(bout, user)!), scoreOf(bout, rival)]
  // The times count only when the right answers are level: 4 against 4 in 30000 and 32000
  // milliseconds gives a lead of 2000, a win.
  const lead = mine.RightCount - theirs.RightCount || theirs.Millisecond - mine.Millisecond
  if (!lead) return 'Draw'
  return lead > 0 ? 'Win' : 'Lose'
}

/**
 * With `until`, only battles that had ended by then count, which gives the standing as it was at
 * that time.
 */
export function standingOf(user: Person, period: Period, until = Infinity) {
  const outcomes = battlesOf(user, period)
    .filter(({ endedAt }) => endedAt <= until)
    .map((bout) => outcomeOf(bout, user))
  // The floor of 0 applies at every step, so the bouts must come oldest first: from 20, a loss and
  // then a win gives 100, but the other order gives 70.
  const combat = outcomes.reduce((sum, outcome) => Math.max(sum + COMBAT_CHANGE[outcome], 0), FIRST_COMBAT)
  // -1 marks a player without battles, as 0 is a standing one can reach.
  return {
    Combat: outcomes.length ? combat : -1,
    Count: outcomes.length,
    WinCount: outcomes.filter((outcome) => outcome === 'Win').length,
  }
}

/**
 * Combat is the standing just after this bout, since the bout's own end is included. CombatChange
 * is the fixed amount for the outcome, even where the floor of 0 took off less. A practice counts
 * as a draw and changes nothing.
 */
export function resultOf(bout: Bout, side: Side): PkUserResult {
  const ResultState = outcomeOf(bout, side.user)
  return {
    ...scoreOf(bout, side),
    UserId: side.user.UserId,
    RecrodId: side.recordId,
    ResultState,
    EndState: side.absent ? 'Runaway' : 'Normal',
    Combat: standingOf(side.user, bout.period, bout.endedAt).Combat,
    CombatChange: COMBAT_CHANGE[ResultState],
  }
}
