import type { QuestionContent, QuestionRecord } from '@/api/answering'
import { arrayUnOrder } from '@/core'

export interface QuestionOption {
  /** The letter on screen. */
  show: string
  /** The letter by which answers name the option, wherever it is shown. */
  value: string
  text: string
}

export interface PreparedQuestion extends Omit<QuestionRecord, 'Question' | 'Children'> {
  Question: Omit<QuestionContent, 'Options'> & { Options: QuestionOption[] }
  Children: PreparedQuestion[]
  /** A sub-question carries its parent's. */
  QuestionNumber: number
  SubQuestionNumber?: number
}

export interface QuestionListOptions {
  randomQuestion?: boolean
  randomOption?: boolean
  randomSeed?: string
  /** Types that it leaves out follow in the order in which they first appear. */
  typeArray?: (number | string)[]
}

const LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ'
const collator = new Intl.Collator()

export const idOf = (question: Pick<QuestionRecord, 'QuestionBasicInfo'>) =>
  question.QuestionBasicInfo.QuestionRecordId

/** Orders and numbers a copy of the list. It comes out flat: sub-questions follow their parent. */
export function prepareQuestionList(list: QuestionRecord[], options: QuestionListOptions = {}) {
  const groups = new Map<string, QuestionRecord[]>(options.typeArray?.map((type) => [String(type), []]))
  for (const record of list) {
    const type = String(record.QuestionBasicInfo.QuestionType)
    if (!groups.get(type)?.push(record)) groups.set(type, [record])
  }
  return [...groups.values()]
    .flatMap((group) =>
      options.randomQuestion
        ? arrayUnOrder(group, options.randomSeed)
        : group.sort((a, b) => collator.compare(idOf(a), idOf(b))),
    )
    .map((record, index) => prepare(record, options, index + 1))
    .flatMap((question) => [question, ...question.Children])
}

function prepare(
  record: QuestionRecord,
  options: QuestionListOptions,
  QuestionNumber: number,
  SubQuestionNumber?: number,
): PreparedQuestion {
  const { Question, UserAnswer, RightAnswer, Children } = record
  const Options = buildQuestionOptions(Question, options)
  const Title = (Question.Title ?? '').replaceAll('()', '( )').replaceAll('（）', '（ ）')
  return {
    ...record,
    QuestionNumber,
    SubQuestionNumber,
    Question: { ...Question, Title, Options },
    // The server need not name the question again.
    UserAnswer: UserAnswer && { ...UserAnswer, QuestionRecordId: idOf(record) },
    RightAnswer: RightAnswer && { ...RightAnswer, Answer: remapAnswer(RightAnswer.Answer, Options, 'value') },
    Children: (Children ?? []).map((child, index) => prepare(child, options, QuestionNumber, index + 1)),
  }
}

export function buildQuestionOptions(
  { Options, BaseType }: QuestionContent,
  { randomOption, randomSeed }: QuestionListOptions = {},
): QuestionOption[] {
  const stored = Options ? Options.split(';').map((text, i) => ({ value: LETTERS.charAt(i), text })) : []
  const shown = randomOption && BaseType !== 'Judgment' ? arrayUnOrder(stored, randomSeed) : stored
  return shown.map((option, i) => ({ ...option, show: LETTERS.charAt(i) }))
}

/** An answer in sorted stored (`value`) or displayed (`show`) letters. One that names no option stays as it is. */
export function remapAnswer(answer: string, options: QuestionOption[], letter: 'value' | 'show') {
  if (!answer) return ''
  const parts = answer.split(';')
  const letters = options.filter(({ value }) => parts.includes(value)).map((option) => option[letter])
  return letters.length ? letters.sort().join(';') : answer
}
