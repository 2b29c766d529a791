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

export const rateOf = (passed = 0, total = 0, whenEmpty = 100): Rate => ({
  passed,
  total,
  value: percent(passed, total, whenEmpty),
})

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

export const nodeRates = ({ CourseStudy, AnswerInfo }: IslandChapterNode) => ({
  course: rateOf(CourseStudy?.PassNum, CourseStudy?.AllNum),
  question: rateOf(AnswerInfo?.CurrentUserAnswerInfo?.EffectiveCorrectCount, AnswerInfo?.TotalCount),
})

export function twoDecimals(value?: number | null) {
  return (value ?? 0).toFixed(2)
}

/** 85, but 85.50. */
export function scoreText(value?: number | null) {
  if (value == null) return MISSING
  return Number.isInteger(value) ? String(value) : twoDecimals(value)
}
