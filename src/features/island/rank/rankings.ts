/*
 * Describes three rankings with their headings translated and their rows still to be fetched. Each
 * `load` sends its own request and turns the reply's rows into the common `RankEntry`, whose
 * figures are finished text. The rows keep the order of the reply, since nothing here sorts them,
 * and a failed request is left to the caller of `load`.
 */
import type { IslandQuestionRankRow } from '@/api/island'
import type { Tone } from '@/components'
import { t, withUnit } from '@/core'
import { rateLabel, twoDecimals } from '../rates'
import { getCourseRankInfo, getQuestionRankInfo, getSimRankInfo } from '../requests'

export interface RankEntry {
  UserId: number
  figure: string
  caption?: string
  /** Paragraphs of lines that explain the figure. */
  explanation?: string[][]
}

export interface Ranking {
  Id: 'Question' | 'Sim' | 'Course'
  Name: string
  tone: Tone
  note?: string
  load: () => Promise<RankEntry[]>
}

/**
 * The rates are printed as sent, not worked out from the counts beside them: counts of 3 and 4
 * with a `ProcessValue` of 75 give "3/4=75.00%".
 */
function explain(row: IslandQuestionRankRow) {
  const text = (number: 1 | 2 | 3 | 4 | 5) => t(`pages.island.rank.rank.courseTip${number}`)
  const quotient = (part: number, whole: number, rate: number) => `${part}/${whole}=${twoDecimals(rate)}%`
  return [
    [text(1) + quotient(row.EffectiveCorrectCount, row.EffectiveTotalCount, row.ProcessValue), text(2)],
    [text(3) + quotient(row.TotalCorrectCount, row.TotalQuestionCount, row.QualityValue), text(4)],
    [text(5) + row.TotalCorrectCount],
  ]
}

/**
 * The texts are looked up during this call, so a change of language needs a new call.
 */
export const rankings = (templateId: string, EquipmentId: string, PositionId: string): Ranking[] => [
  {
    Id: 'Question',
    Name: t('pages.island.rank.rank.question'),
    tone: 'orange',
    load: async () =>
      (await getQuestionRankInfo({ Id: templateId })).List.map((row) => ({
        UserId: row.UserId,
        figure: `${twoDecimals(row.ProcessValue)}%`,
        caption: rateLabel('question'),
        explanation: explain(row),
      })),
  },
  {
    Id: 'Sim',
    Name: t('pages.island.rank.rank.sim'),
    tone: 'orange',
    note: t('pages.island.rank.components.content.simTip'),
    // Asked by equipment and position, where the other two rankings go by the template.
    load: async () =>
      (await getSimRankInfo({ EquipmentId, PositionId })).List.map((row) => ({
        UserId: row.UserId,
        figure: twoDecimals(row.AvgScore) + t('pages.island.rank.components.content.score'),
        caption: withUnit(row.PracticeMinutes, ` ${t('pages.island.rank.components.content.minute')}`),
      })),
  },
  {
    Id: 'Course',
    Name: t('pages.island.rank.rank.course'),
    tone: 'primary',
    // `StudyProgress` is a fraction, unlike the question ranking's `ProcessValue`, hence the
    // factor: 0.5 gives "50.00%".
    load: async () =>
      (await getCourseRankInfo({ Id: templateId })).List.map((row) => ({
        UserId: row.UserId,
        figure: `${twoDecimals(100 * row.StudyProgress)}%`,
      })),
  },
]
