/*
 * Turns pairs of passed and total counts into rates, and rates into text. `overviewRates` and
 * `nodeRates` both go through `rateOf`, which fills in missing counts, so a `Rate` has all its
 * numbers.
 */
import type { IslandChapterNode, TheoryStudyOverview } from '@/api/island'
import { MISSING, percent, t } from '@/core'

/** What is counted everywhere on the island, in the order of showing. */
export const PARTS = ['course', 'question', 'knowledge'] as const
export type Part = (typeof PARTS)[number]

export interface Rate {
  passed: number
  total: number
  /** Per cent. */
  value: number
}

export const rateLabel = (part: Part) => t(`pages.island.index.components.card.${part}Rate`)

/**
 * Missing counts become 0. A total of 0 gives `whenEmpty`: 100 by default, as nothing is left to
 * pass, while the theory report hands in 0.
 */
export function rateOf(passed?: number | null, total?: number | null, whenEmpty = 100): Rate {
  const counts = { passed: passed ?? 0, total: total ?? 0 }
  return { ...counts, value: percent(counts.passed, counts.total, whenEmpty) }
}

export const countsText = (rate?: Rate) => (rate ? `${rate.passed}/${rate.total}` : MISSING)

/** No rates without figures: unknown counts must not read as "all done". */
export function overviewRates(overview?: TheoryStudyOverview): Partial<Record<Part, Rate>> {
  if (!overview) return {}
  return {
    course: rateOf(overview.CoursePassNum, overview.CourseNum),
    question: rateOf(overview.QuestionPassNum, overview.QuestionNum),
    knowledge: rateOf(overview.NodePassNum, overview.NodeNum),
  }
}

/**
 * Missing counts give 0 of 0 here, whereas a missing overview gives no rates at all.
 */
export const nodeRates = ({ CourseStudy, AnswerInfo }: IslandChapterNode) => ({
  course: rateOf(CourseStudy?.PassNum, CourseStudy?.AllNum),
  question: rateOf(AnswerInfo?.CurrentUserAnswerInfo?.EffectiveCorrectCount, AnswerInfo?.TotalCount),
})

/**
 * Null and undefined read as "0.00".
 */
export function twoDecimals(value?: number | null) {
  return (value ?? 0).toFixed(2)
}
