import type { PracticeJudgeResult, QuestionList, StartedWork, Submission, WorkRef } from './answering'
import { endpoints, op } from './endpoint'

export interface PointAnswerLevel {
  PointId: string
  PointName: string
  /** To answer right; 0 or less when the learner's question pool is too small. */
  QuestionNumber: number
  /** The time limit in seconds. */
  PointTime: number
  IsUnLock: boolean
  /** The learner's attempts today. */
  UserPointNumber: number
  /** Attempts allowed a day; 0 is no limit. */
  PointMaxTimes: number
  HasPass: boolean
  CanJoin: boolean
}

export const pointAnswerApi = endpoints('Practice/PointAnswerStudent/', {
  GetStudentPointAnswerList: op<void, { List: PointAnswerLevel[] }>(),
  ToStartAnswer: op<{ IsExercise: boolean; PointId: string }, StartedWork>(),
  SubmitPractice: op<Submission & { UseSecond: number }>(),
  GetJudgeState: op<WorkRef, PracticeJudgeResult>(),
  GetPracticeResult: op<WorkRef, QuestionList>(),
})

export const pointAnswerConfigApi = endpoints('Practice/PointAnswerCustomConfig/', {
  /** Of a customer: the attempts allowed a day over all levels. 0 or absent is no cap. */
  GetPointAnswerConfig: op<{ Id: string }, { MaxPointAnswerTimesDaily?: number }>(),
})
