import dayjs, { type ConfigType } from 'dayjs'
import type { RankingQuery } from '../../src/api/points'
import { creditedSeconds } from '../courses/progress'
import { dateText, mondayOf, now, seededRandom } from '../frame'
import { grantsOf, isWithinCompany, people, pointsOf, type Person } from '../stores'

/** Date texts; `from` is included, `to` is not. */
export interface Span {
  from: string
  to: string
}

/** The day, week (from Monday), month or year around a moment. */
export function spanOf(unit: 'day' | 'week' | 'month' | 'year', moment: ConfigType = now()): Span {
  const start = unit === 'week' ? mondayOf(moment) : dayjs(moment).startOf(unit)
  return { from: dateText(start), to: dateText(start.add(1, unit)) }
}

/** A ranking period is a year, and has it as its id. */
function spanAsked({ DateType, Date, PeriodId, Year }: RankingQuery) {
  const year = PeriodId ?? Year
  return DateType ? spanOf(DateType, Date ?? now()) : spanOf('year', year ? `${year}-01-01` : now())
}

const SECONDS_PER_POINT = 67

/** The study logs, and the time behind the seeded study points, which have no logs. */
function studySeconds(person: Person, span: Span) {
  const studied = grantsOf(person, { task: 'ResourceCourseStudy', ...span })
  const seeded = studied.filter(({ recordId }) => !recordId).reduce((sum, { points }) => sum + points, 0)
  return creditedSeconds(person, span) + seeded * SECONDS_PER_POINT
}

/** Everybody in the company, ranked by one of their figures. */
export function standings(by: 'Integral' | 'StudyTime', span: Span, company?: RankingQuery['Company']) {
  return people
    .filter(({ CompanyId }) => !company || isWithinCompany(CompanyId, Number(company)))
    .map((person) => {
      const Integral = Math.round(pointsOf(person, span) * 100) / 100
      return {
        UserId: person.UserId,
        CompanyId: person.CompanyId,
        Integral,
        StudyTime: studySeconds(person, span),
        QualityValue: Integral && seededRandom('quality', person.UserId, span.from).int(8200, 9900) / 10_000,
      }
    })
    .sort((a, b) => b[by] - a[by])
    .map((entry, index) => ({ ...entry, RankNumber: index + 1 }))
}

export const ranking = (by: 'Integral' | 'StudyTime', query: RankingQuery) =>
  standings(by, spanAsked(query), query.Company)
