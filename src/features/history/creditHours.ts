/*
 * Turns the server's cumulative learning records into the figures of one year or one month, and
 * hours back into units of study. The query from archiveQuery goes with the request and then into
 * creditHours, where its IsSum decides whether the earlier record is subtracted. The total that
 * comes out is what studyHourDetail converts by the credit rules.
 */
import { serverNow } from '@/core'
import {
  CreditResource,
  type ArchiveHours,
  type ArchiveQuery,
  type ArchiveReply,
  type CreditRule,
  type TagHours,
} from '@/api/history'

export type StudyHours = Record<'Course' | 'SimExercise' | 'Question' | 'Total', number>

export interface CreditHours {
  training: number
  remote: number
  study: number
  tags: (StudyHours & { TagName: string })[]
  /** Of all tags together; absent when there are none. */
  total?: StudyHours
}

/** Without a month it is the whole year, as far as it has come. */
export function archiveQuery(
  Year: number,
  month: number | undefined,
  today = new Date(serverNow()),
): ArchiveQuery {
  // getMonth counts from 0, hence the 1 added; a year other than the current one runs to December.
  const lastMonth = Year === today.getFullYear() ? today.getMonth() + 1 : 12
  return { Year, Month: month ?? lastMonth, IsSum: !month }
}

/**
 * A missing figure counts as 0, and a drop gives 0: gain(1, 1.25) is 0.
 */
const gain = (now = 0, before = 0) => Math.max(0, now - before)

/**
 * Without a type it adds up all entries, whatever their ProjType. Hours that are no number count
 * as 0.
 */
function hoursOf(tags: TagHours[], type?: string) {
  const items = tags.flatMap(({ List }) => List ?? []).filter(({ ProjType }) => !type || ProjType === type)
  return items.reduce((hours, { Hours }) => hours + (Number(Hours) || 0), 0)
}

/**
 * Each figure is cut off at zero by itself, so Total need not equal the sum of the others: Course
 * 1 - 1.25 gives 0, Question 2, yet Total 3 - 1.25 = 1.75.
 */
function studyHours(now: TagHours[], before: TagHours[]): StudyHours {
  const of = (type?: string) => gain(hoursOf(now, type), hoursOf(before, type))
  return { Course: of('Course'), SimExercise: of('SimExercise'), Question: of('Question'), Total: of() }
}

/** The server's figures are cumulative, so one month is the difference of two of them. */
export function creditHours({ ThisData, LastData }: ArchiveReply, { IsSum }: ArchiveQuery): CreditHours {
  const now: ArchiveHours = ThisData ?? {}
  // For a whole year nothing is subtracted, even if the reply has LastData.
  const before: ArchiveHours = (!IsSum && LastData) || {}
  const change = (field: Exclude<keyof ArchiveHours, 'Study'>) => (now[field] ?? 0) - (before[field] ?? 0)
  const tags = now.Study ?? []
  const earlier = before.Study ?? []
  // A list of one tag or none, as studyHours expects; a tag that is new this month is counted from
  // zero.
  const partnerOf = (tag: TagHours) => earlier.filter(({ TagName }) => TagName === tag.TagName).slice(0, 1)
  return {
    training: gain(change('TrainingHours'), change('ExternalSystemHours')),
    remote: gain(change('ExternalSystemHours')),
    study: gain(change('StudyHours')),
    tags: tags.map((tag) => ({ TagName: tag.TagName, ...studyHours([tag], partnerOf(tag)) })),
    total: tags.length ? studyHours(tags, earlier) : undefined,
  }
}

/** Self-study hours turned back into minutes of courses, right answers and minutes of simulation. */
export function studyHourDetail(total: StudyHours | undefined, rules: CreditRule[] = []) {
  const rulesFor = (type: number) => rules.filter(({ ResourceType }) => ResourceType === type)
  // The course rule must name 'Course' among its Modules, while the other two kinds take the first
  // rule of their type.
  const course = rulesFor(CreditResource.course).find(({ Modules }) => Modules?.includes('Course'))
  const [question] = rulesFor(CreditResource.question)
  const [simulation] = rulesFor(CreditResource.simulation)
  // Hours are rounded to two decimals before they are multiplied: 1.5 × 45 gives '67.50'. Without
  // a total, a rule or a truthy `applies` the answer is a plain '0'.
  const converted = (kind: keyof StudyHours, rule: CreditRule | undefined, applies: unknown) =>
    total && rule && applies ? (Number(total[kind].toFixed(2)) * rule.CalculateValue).toFixed(2) : '0'
  return {
    course: converted('Course', course, course?.CalculateValue),
    question: converted('Question', question, question?.CalculatePattern),
    simExercise: converted('SimExercise', simulation, simulation?.CalculatePattern),
  }
}
