/*
 * Builds the question pool from the drafts of five subjects when the module loads, then finds,
 * picks and converts its questions. Each draft becomes a question whose solution stands apart from
 * the fields that go on the wire. `questionRecord` therefore sends no solution unless its `extras`
 * put one in, as `withSolution` does.
 */
import type {
  QuestionBaseType,
  QuestionRecord,
  QuestionTypeInfo,
  RightAnswer,
} from '../../../src/api/answering'
import { idOf } from '../../frame/ids'
import { seededRandom } from '../../frame/random'
import { chemicals } from './chemicals'
import type { Draft } from './drafts'
import { electrical } from './electrical'
import { equipment } from './equipment'
import { fire } from './fire'
import { operations } from './operations'

/**
 * The keys must match those of the object that `allQuestions` is built from, because a cast there
 * hides any difference from the type checker.
 */
export const subjects = {
  fire: '消防安全',
  electrical: '电气安全',
  operations: '特殊作业',
  chemicals: '危险化学品',
  equipment: '机泵与设备',
}

export type Subject = keyof typeof subjects

/**
 * A combo has no score of its own, since it is worth the sum of its sub-questions.
 */
const TYPES: Record<QuestionBaseType, { id: number; name: string; score: number }> = {
  SingleChoose: { id: 1, name: '单选题', score: 2 },
  MultipleChoose: { id: 2, name: '多选题', score: 4 },
  Judgment: { id: 3, name: '判断题', score: 2 },
  FillInTheBlanks: { id: 4, name: '填空题', score: 4 },
  Essay: { id: 5, name: '简答题', score: 10 },
  Combo: { id: 6, name: '案例题', score: 0 },
}

export const questionTypes = Object.entries(TYPES).map(
  ([BaseType, { id, name }]) => ({ QuestionTypeId: id, Name: name, BaseType }) as QuestionTypeInfo,
)

/**
 * The picked fields go on the wire as they are; the others serve the program itself.
 */
export interface Question extends Pick<QuestionRecord, 'QuestionBasicInfo' | 'Question'> {
  /** Its `QuestionRecordId`, the same in every work. */
  id: string
  subject: Subject
  solution: RightAnswer
  /**
   * Empty, never undefined, for a question without sub-questions; `partsOf` tells the two kinds
   * apart by its length.
   */
  children: Question[]
}

/**
 * Raised before use, so the first question built gets 1001.
 */
let lastPoolId = 1000

/**
 * Sub-questions are built before their parent takes its number: a combo of two that came first
 * would be 1003, after 1001 and 1002. The id rests on the title alone, so two drafts with the same
 * title would share one.
 */
function fromDraft(draft: Draft, subject: Subject): Question {
  const id = idOf('question', draft.title)
  const type = TYPES[draft.baseType]
  const children = draft.children?.map((child) => fromDraft(child, subject)) ?? []
  // The sum starts from the type's own score: a combo of a judgment and a multiple choice gets 0 +
  // 2 + 4 = 6.
  const QuestionScore = children.reduce(
    (sum, child) => sum + child.QuestionBasicInfo.QuestionScore,
    type.score,
  )
  return {
    id,
    subject,
    children,
    QuestionBasicInfo: {
      QuestionRecordId: id,
      QuestionId: ++lastPoolId,
      QuestionType: type.id,
      QuestionScore,
    },
    Question: {
      Title: draft.title,
      BaseType: draft.baseType,
      Options: draft.options ?? '',
      Files: draft.file ?? '',
    },
    solution: { Answer: draft.answer, Keyword: draft.keyword ?? '', Analysis: draft.analysis ?? '' },
  }
}

/** Sixteen in each subject: ten judgments and single choices, three multiple choices, and one of each other type. */
export const allQuestions = Object.entries({ fire, electrical, operations, chemicals, equipment }).flatMap(
  ([subject, drafts]) => drafts.map((draft) => fromDraft(draft, subject as Subject)),
)

/** What is answered: the sub-questions of a combo, else the question itself. */
export const partsOf = (question: Question) => (question.children.length ? question.children : [question])

/** Finds sub-questions too. */
export const findQuestion = (id: string) =>
  allQuestions.flatMap((question) => [question, ...question.children]).find((question) => question.id === id)

export const CHOICE_TYPES: QuestionBaseType[] = ['Judgment', 'SingleChoose', 'MultipleChoose']

interface QuestionPick {
  subjects?: Subject[]
  baseTypes?: QuestionBaseType[]
  count?: number
  /** The same seed picks the same questions. */
  seed?: string
}

/** In the pool's order. */
export function pickQuestions({ subjects, baseTypes, count = Infinity, seed = '' }: QuestionPick = {}) {
  // A filter left out lets everything pass, but an empty list lets nothing pass.
  const fitting = allQuestions.filter(
    ({ subject, Question }) =>
      (subjects?.includes(subject) ?? true) && (baseTypes?.includes(Question.BaseType) ?? true),
  )
  // The shuffle decides only which questions are in. Filtering again restores their order, which
  // needs `shuffle` to leave `fitting` as it is. A `count` above the number that fit yields them
  // all.
  const picked = seededRandom(seed).shuffle(fitting).slice(0, count)
  return fitting.filter((question) => picked.includes(question))
}

/** The question on the wire. `extras` adds to it and to each of its sub-questions. */
export function questionRecord(
  question: Question,
  extras: (question: Question) => Partial<QuestionRecord> = () => ({}),
): QuestionRecord {
  const { QuestionBasicInfo, Question, children } = question
  const Children = children.map((child) => questionRecord(child, extras))
  // The extras come last, so they win over a field of the same name.
  return { QuestionBasicInfo, Question, Children, ...extras(question) }
}

/** For browsing and practising. */
export const withSolution = (question: Question) =>
  questionRecord(question, ({ solution }) => ({ RightAnswer: solution }))
