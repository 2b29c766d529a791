import type { ReportId, UserTheoryReport } from '@/api/island'
import { percent, sum } from '@/core'
import { PARTS, rateOf, type Part } from '../rates'
import { requirementsOf, type Requirement } from './requirements'

/** One key node on a radar, in per cent. */
export interface RadarAxis {
  name: string
  user: number
  average: number
}

export type TheoryReport = ReturnType<typeof theoryReport>

const perPart = <Value>(make: (part: Part) => Value) =>
  Object.fromEntries(PARTS.map((part) => [part, make(part)])) as Record<Part, Value>

const totalOf = (part: Part, requirements: Requirement[]) =>
  part === 'knowledge' ? requirements.length : sum(requirements.map((each) => each[part].length))

/** Counts how many of the requirements' links, or of the requirements themselves, a user has passed. */
function passCounter({ CourseTrainResults, QuestionTrainResults }: UserTheoryReport) {
  const passers = { course: new Map<ReportId, Set<number>>(), question: new Map<ReportId, Set<number>>() }
  const note = (items: Map<ReportId, Set<number>>, id: ReportId, users?: number[] | null) =>
    items.set(id, new Set([...(items.get(id) ?? []), ...(users ?? [])]))
  for (const row of CourseTrainResults ?? []) note(passers.course, row.CourseId, row.PassUsers)
  for (const row of QuestionTrainResults ?? []) note(passers.question, row.QuestionId, row.CorrectUsers)

  return (user: number, part: Part, requirements: Requirement[]) => {
    const passed = (kind: keyof typeof passers, requirement: Requirement) =>
      requirement[kind].filter((id) => passers[kind].get(id)?.has(user)).length
    const isMet = (each: Requirement) =>
      passed('course', each) === each.course.length && passed('question', each) === each.question.length
    return sum(requirements.map((each) => (part === 'knowledge' ? Number(isMet(each)) : passed(part, each))))
  }
}

/** How many passes the user lacks to the next place. Each ranking breaks its ties by the one before. */
function gapsToNext(me: number, trained: number[], passes: (user: number, part: Part) => number) {
  const ranking = trained.map((user) => ({ user, ...perPart((part) => passes(user, part)) }))
  return perPart((part) => {
    ranking.sort((a, b) => a[part] - b[part])
    const place = ranking.findIndex(({ user }) => user === me)
    const [own, next = own] = ranking.slice(place)
    return next![part] - own![part]
  })
}

export function theoryReport(sent: UserTheoryReport) {
  const report = sent.Template?.Cells?.length ? sent : {}
  const { keyNodes, requirements } = requirementsOf(report)
  const passes = passCounter(report)
  const me = report.CurrentUser?.UserId ?? NaN
  const holders = new Set(report.PositionUsers?.map(({ UserId }) => UserId))
  const trained = (report.TrainedUsers ?? []).filter((user) => holders.has(user))

  const ownRate = (part: Part, some: Requirement[]) => rateOf(passes(me, part, some), totalOf(part, some), 0)
  // One division, so that a rate that equals the average also compares as equal.
  const average = (part: Part, some: Requirement[]) =>
    percent(sum(trained.map((user) => passes(user, part, some))), trained.length * totalOf(part, some), 0)

  const axes = keyNodes.map((node) => ({
    name: node.Name,
    below: requirements.filter(({ keyNode }) => keyNode === node),
  }))

  return {
    rates: perPart((part) => ownRate(part, requirements)),
    /** None for a user who has not trained yet. */
    gaps: trained.includes(me)
      ? gapsToNext(me, trained, (user, part) => passes(user, part, requirements))
      : undefined,
    /** With no knowledge to pass, whoever trained has passed it all. */
    knowledgeAverage: trained.length && !requirements.length ? 100 : average('knowledge', requirements),
    radars: perPart((part) =>
      axes.map(({ name, below }): RadarAxis => ({
        name,
        user: ownRate(part, below).value,
        average: average(part, below),
      })),
    ),
  }
}
