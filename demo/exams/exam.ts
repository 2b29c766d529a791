import {
  RandomMode,
  UNLIMITED_LEAVES,
  type ExamAnswerSettings,
  type ExamConfirmInfo,
} from '../../src/api/exams'
import type { AnswerShowMode } from '../../src/api/records'
import { day, idOf, table } from '../frame'
import { CHOICE_TYPES, pickQuestions, type Person, type Question } from '../stores'

const USUAL_RULES = {
  CopyEnable: true,
  RandomMode: RandomMode.Question | RandomMode.Option,
  QuestionTypeOrder: [1, 2, 3, 4, 5, 6],
  MoveOutTimes: UNLIMITED_LEAVES,
  IsFaceAuth: false,
  FaceAuthRandomEnable: false,
  FaceAuthSumbitEnable: false,
  AdvanceSubmitEnable: true,
} satisfies Partial<ExamAnswerSettings>

type ExamRules = Pick<ExamAnswerSettings, keyof typeof USUAL_RULES>

export interface Exam {
  ExamId: string
  ExamName: string
  ModuleId: number
  /** The module's name, under which the attempts are filed among the works. */
  module: string
  /** The class, topic or position that holds it. Such an exam is not in the learner's own list. */
  ownerId?: string
  ExamType: 'TheoryExam' | 'SimExam'
  ExamOrTest: 0 | 1
  Reference: string
  minutes: number
  ExamTimes: number
  MaxScore: number
  PassScore: number
  CompanyId: number
  StartTime: string
  EndTime: string
  showMode: AnswerShowMode
  Remark: string
  MustReadSeconds: number
  questions: Question[]
  rules: ExamRules
  loop?: Pick<ExamConfirmInfo, 'LoopCountLimit' | 'LoopTotalTimeLimit' | 'LoopMinScoreLimit'>
  /** The points task that it earns for; empty for none. */
  pointsTask: string
  /** Learners join it by its QR code. */
  byInvitation?: boolean
  /** Why this learner may not sit it yet, beyond its time range and the attempts. */
  obstacle?: (user: Person) => string | undefined
}

export const exams = table<Exam>('ExamId')

export const examIdOf = (key: string) => idOf('exam', key)

export type ExamDraft = Pick<Exam, 'ExamName'> & Partial<Omit<Exam, 'rules'> & { rules: Partial<ExamRules> }>

/** For `exams.seed`: a running exam of ten choice questions, unless the draft says otherwise. */
export function defineExam(key: string, draft: ExamDraft): Exam {
  return {
    ExamId: examIdOf(key),
    ModuleId: 340101,
    module: 'ExaminationFormalExam',
    ExamType: 'TheoryExam',
    ExamOrTest: 0,
    Reference: '',
    minutes: 30,
    ExamTimes: 3,
    MaxScore: 100,
    PassScore: 60,
    CompanyId: 100600,
    StartTime: day(-5, '08:00'),
    EndTime: day(9, '18:00'),
    showMode: 'Paper',
    Remark: '',
    MustReadSeconds: 0,
    questions: pickQuestions({ baseTypes: CHOICE_TYPES, count: 10, seed: key }),
    pointsTask: draft.ownerId ? '' : 'ExaminationFormalExam',
    ...draft,
    rules: { ...USUAL_RULES, ...draft.rules },
  }
}
