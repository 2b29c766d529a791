import type { JudgeResult, PracticeJudgeResult, QuestionRecord, UserAnswer } from '../../../src/api/answering'
import type { JudgeState } from '../../../src/api/records'
import { dateText, now, SECOND } from '../../frame/clock'
import { newId } from '../../frame/ids'
import { refuse } from '../../frame/refusal'
import type { Person } from '../people'
import { grantPoints, type Grant } from '../points'
import { partsOf, questionRecord, type Question } from '../questions'
import { judgeAnswer } from './judging'

export interface WorkSpec {
  id?: string
  /** The module's name. */
  module: string
  /** The bank, exam, level or whatever else the work belongs to. */
  projectId: string
  /** The project's name, for histories and the wrong book. */
  title: string
  questions: Question[]
  /** The points task that it earns for; by default a point for each right answer. */
  earns?: { task: string; points?: (work: Work) => number }
}

/** One attempt at some questions. Its state follows from the clock. */
export class Work {
  readonly id: string
  readonly user: Person
  readonly spec: WorkSpec
  readonly answers = new Map<string, UserAnswer>()
  startedAt = now()
  submittedAt?: number
  seconds = 0

  constructor(user: Person, spec: WorkSpec) {
    this.id = spec.id ?? newId()
    this.user = user
    this.spec = spec
  }

  /** Answers that the list leaves out stay as they were. */
  save(answers: UserAnswer[] = []) {
    if (this.submittedAt) refuse('本次答题已交卷')
    for (const answer of answers) this.answers.set(answer.QuestionRecordId, answer)
  }

  submit(answers?: UserAnswer[], seconds = Math.round((now() - this.startedAt) / SECOND)) {
    this.save(answers)
    this.submittedAt = now()
    this.seconds = seconds
    const { grant } = this
    if (grant) grantPoints(this.user, grant)
  }

  private since(seconds: number) {
    return !!this.submittedAt && now() >= this.submittedAt + seconds * SECOND
  }

  get state(): JudgeState {
    if (this.since(2)) return 'Complete'
    return this.since(1) ? 'Doing' : 'Wait'
  }

  /** One for each question that is answered, so none for a combo itself. */
  get verdicts() {
    return this.spec.questions
      .flatMap(partsOf)
      .map((question) => ({ question, ...judgeAnswer(question, this.answers.get(question.id)?.Answer) }))
  }

  get tally() {
    const states = this.verdicts.map(({ AnswerState }) => AnswerState)
    const count = (wanted: string) => states.filter((state) => state === wanted).length
    return { Right: count('Right'), Wrong: count('Wrong'), NoAnswer: count('NoAnswer') }
  }

  /** On a scale of `fullMarks`, with one decimal. */
  score(fullMarks = 100) {
    const { verdicts } = this
    const earned = verdicts.reduce((sum, { Score }) => sum + Score, 0)
    const possible = verdicts.reduce((sum, { question }) => sum + question.QuestionBasicInfo.QuestionScore, 0)
    return possible && Math.round((10 * fullMarks * earned) / possible) / 10
  }

  /** What a submitted work adds to the points ledger. */
  get grant(): Grant | undefined {
    const { earns, title } = this.spec
    if (!earns || !this.submittedAt) return undefined
    const points = earns.points?.(this) ?? this.tally.Right
    const time = dateText(this.submittedAt)
    return points
      ? { userId: this.user.UserId, task: earns.task, points, recordId: this.id, title, time }
      : undefined
  }

  /** The points are told a moment after the judging. */
  get settled() {
    return this.since(3)
  }

  /** The questions with the answers saved so far, and nothing of their solutions. */
  paper(): QuestionRecord[] {
    return this.spec.questions.map((asked) =>
      questionRecord(asked, ({ id }) => ({ UserAnswer: this.answers.get(id) })),
    )
  }

  result(): QuestionRecord[] {
    if (!this.submittedAt) refuse('尚未交卷，不能查看答案')
    return this.spec.questions.map((asked) =>
      questionRecord(asked, (question) => {
        const UserAnswer = this.answers.get(question.id)
        return {
          UserAnswer,
          RightAnswer: question.solution,
          AnswerState: judgeAnswer(question, UserAnswer?.Answer),
        }
      }),
    )
  }

  judgeResult(): JudgeResult {
    if (!this.submittedAt) return { State: 'Error', Message: '尚未交卷' }
    if (this.state !== 'Complete') return { State: this.state }
    return { State: 'Complete', StateNumber: this.tally, UserScore: this.score(), UseSecond: this.seconds }
  }

  practiceResult(): PracticeJudgeResult {
    const { State, Message, UserScore } = this.judgeResult()
    if (State !== 'Complete') return { State, Message }
    const { Right, Wrong, NoAnswer } = this.tally
    return {
      State,
      UserScore,
      RightCount: Right,
      ErrorCount: Wrong + NoAnswer,
      TotalCount: Right + Wrong + NoAnswer,
    }
  }
}
