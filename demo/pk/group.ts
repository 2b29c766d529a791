/*
 * Plays a battle of timed questions between the users, with an optional computer side, by
 * comparing timestamps with the clock. A group waits until the human sides have arrived, then puts
 * one question at a time to all sides, and at its end files a bout and a work for each human. The
 * sides and the current index are shared by all its methods. `advance` must run before `arrive`,
 * `answer` or `state`, or these would act on a question whose time is over.
 */
import type { PkBattleState, PkStatus } from '../../src/api/pk'
import { newId, now, refuse, SECOND, table } from '../frame'
import { questionRecord, works, type Person } from '../stores'
import { bouts, drawQuestions, isRight, outcomeOf, playedAnswers, POINTS, type Side } from './bouts'
import { latestPeriod } from './periods'

const TIME_TO_ARRIVE = 15 * SECOND
const TIME_TO_LOOK = 2 * SECOND

/** A battle under way. It has no timers: `advance` catches up with the clock. */
export class Group {
  readonly id = newId()
  readonly period = latestPeriod()
  /**
   * Fields are set from top to bottom, so `id` and `period` have to stand above this line.
   */
  readonly questions = drawQuestions(this.period, this.id)
  readonly sides: Side[]
  status: PkStatus = 'Wait'

  private readonly humans: Side[]
  private readonly formedAt = now()
  private index = 0
  private openedAt = 0

  /** The computer plays as `standIn`. Its answers are fixed beforehand, and count once their time has come. */
  constructor(users: Person[], standIn?: Person) {
    this.humans = users.map((user) => ({ user, recordId: newId(), answers: [], absent: true }))
    const computer = standIn && {
      user: standIn,
      recordId: newId(),
      answers: playedAnswers(this.questions, this.id),
    }
    this.sides = this.humans.concat(computer ?? [])
  }

  /**
   * A question closes when the slowest side has answered, or at the limit. With a limit of 20
   * seconds, answers after 4000 and 7000 ms close it at 7000; a side without an answer counts as
   * Infinity, which leaves 20000.
   */
  private get closesAt() {
    const times = this.sides.map(({ answers }) => answers[this.index]?.Millisecond ?? Infinity)
    return this.openedAt + Math.min(Math.max(...times), this.period.SecondLimit * SECOND)
  }

  advance() {
    if (this.status === 'Wait' && now() > this.formedAt + TIME_TO_ARRIVE) {
      // The computer's answers were fixed at the start and would otherwise be stored as if played.
      for (const side of this.sides) side.answers = []
      this.finish('NotReady', now())
    }
    while (this.status === 'Start' && now() >= this.closesAt + TIME_TO_LOOK) {
      // Counting from the closing time and not from now lets one late call pass several questions.
      // With no answers and 20 seconds each, a call 50 seconds after the opening moves on at 22
      // and 44, and finds the third question 6 seconds old.
      const next = this.closesAt + TIME_TO_LOOK
      if (this.index === this.questions.length - 1) return this.finish('End', next)
      this.openedAt = next
      this.index++
    }
  }

  arrive(user: Person) {
    if (this.status !== 'Wait') return
    this.sideOf(user).absent = false
    // The computer's side has no `absent`, so nobody waits for it.
    if (this.sides.some(({ absent }) => absent)) return
    this.status = 'Start'
    this.openedAt = now()
  }

  /** Only the first answer to a question counts. */
  answer(user: Person, index: number, Answer: string) {
    if (this.status !== 'Start' || index !== this.index || now() >= this.closesAt) refuse('本题作答时间已过')
    this.sideOf(user).answers[index] ??= { Answer, Millisecond: now() - this.openedAt }
  }

  sideOf(user: Person) {
    return this.sides.find((side) => side.user === user) ?? refuse('对战不存在', 'NotFound')
  }

  state(): PkBattleState {
    const elapsed = now() - this.openedAt
    const closed = now() >= this.closesAt
    const asked = questionRecord(this.questions[this.index]!, ({ solution }) =>
      closed ? { RightAnswer: solution } : {},
    )
    return {
      Status: this.status,
      CurrentIndex: this.index,
      Seconds: Math.max(Math.ceil(this.period.SecondLimit - elapsed / SECOND), 0),
      Question: this.status === 'Start' ? asked : null,
      Users: this.sides.map(({ user, answers }) => {
        const AnswerList = this.questions.slice(0, this.index + 1).map((question, index) => {
          // While waiting, `openedAt` is 0 and `elapsed` huge, so the computer's first answer
          // would show without this check.
          const answer = this.status === 'Wait' ? undefined : answers[index]
          // An answer fixed beforehand stays hidden until its moment in the current question.
          if (!answer || (index === this.index && answer.Millisecond > elapsed)) return null
          return { State: isRight(question, answer) ? 'Right' : 'Wrong' }
        })
        const RightCount = AnswerList.filter((answer) => answer?.State === 'Right').length
        return { UserId: user.UserId, RightCount, AnswerList }
      }),
    }
  }

  private finish(status: PkStatus, endedAt: number) {
    this.status = status
    const { id, period, questions, sides } = this
    const bout = bouts.add({ id, period, questions, sides, startedAt: this.formedAt, endedAt })
    // A battle that never started leaves a bout, but no works and no points.
    if (status !== 'End') return
    for (const { user, recordId, answers } of this.humans) {
      const earns =
        sides.length > 1 ? { task: 'PracticeUserPK', points: () => POINTS[outcomeOf(bout, user)] } : undefined
      const spec = {
        id: recordId,
        module: 'PracticeUserPK',
        projectId: period.PeriodId,
        title: period.PeriodName,
        questions,
        earns,
      }
      works
        .create(user, spec)
        .submit(questions.map(({ id }, index) => ({ QuestionRecordId: id, Answer: answers[index]?.Answer })))
    }
  }
}

export const groups = table<Group>('id')
