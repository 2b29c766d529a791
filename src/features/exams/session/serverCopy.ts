import type { UserAnswer } from '@/api/answering'
import type { ExamProgress } from '@/api/exams'
import type { UnsavedAnswer } from './unsaved'

interface Version {
  progress: ExamProgress
  answers: Map<string, UserAnswer>
  underWay?: boolean
}

const versionOf = (progress: ExamProgress): Version => ({
  progress,
  answers: new Map(progress.Answers.map((answer) => [answer.QuestionRecordId, answer])),
})

const textIn = ({ answers }: Version, { QuestionRecordId }: UserAnswer) =>
  answers.get(QuestionRecordId)?.Answer ?? ''

/** What the server may hold of an attempt: a failed save may have arrived, and a slow one may arrive last. */
export class ServerCopy {
  private versions: Version[]

  constructor(loaded: ExamProgress) {
    this.versions = [versionOf(loaded)]
  }

  async save<Reply>(progress: ExamProgress, send: (progress: ExamProgress) => Promise<Reply>) {
    const replaced = this.versions.filter(({ underWay }) => !underWay)
    const version = { ...versionOf(progress), underWay: true }
    this.versions.push(version)
    const reply = await send(progress).finally(() => (version.underWay = false))
    this.versions = this.versions.filter((other) => !replaced.includes(other))
    return reply
  }

  /** Those of the answers that the server is not sure to have. A changed answer is a new object. */
  lacks(answers: UserAnswer[]): UnsavedAnswer[] {
    return answers.flatMap((answer) => {
      const others = this.versions.filter(({ answers }) => answers.get(answer.QuestionRecordId) !== answer)
      const replaces = [...new Set(others.map((version) => textIn(version, answer)))]
      return others.length ? { answer, replaces } : []
    })
  }

  hasCounts({ MoveOutTimes, FaceAuthAbnormal }: ExamProgress) {
    return this.versions.every(
      ({ progress }) =>
        progress.MoveOutTimes === MoveOutTimes && progress.FaceAuthAbnormal === FaceAuthAbnormal,
    )
  }

  /** Those of the kept answers that no other device has overtaken. */
  stillNewer(kept: UnsavedAnswer[]): UserAnswer[] {
    return kept
      .filter(({ answer, replaces }) => this.versions.some((held) => replaces.includes(textIn(held, answer))))
      .map(({ answer }) => answer)
  }
}
