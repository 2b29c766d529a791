import { t } from '@/core'
import type { RadarAxis } from './theoryReport'

const TEXTS = 'pages.island.report.components.summaryCard'

/** The names are those of the stamps' pictures: perfect, excellent, passed and failed. */
export function gradeOf(rate: number) {
  if (rate >= 100) return 'wanmei'
  if (rate >= 90) return 'youxiu'
  return rate >= 60 ? 'jige' : 'bujige'
}

export function comparison(rate: number, average: number) {
  if (rate === average) return 'equal'
  return rate > average ? 'above' : 'under'
}

/** Names the two weakest key nodes; among equals, those that come first. */
export function suggestion(rate: number, keyNodes: RadarAxis[]): string {
  if (rate >= 100) return t(`${TEXTS}.suggestion100`)
  if (!keyNodes.length) return ''
  const weakest = [...keyNodes].sort((a, b) => a.user - b.user).slice(0, 2)
  return (
    t(`${TEXTS}.suggestion1`) +
    weakest.map(({ name }) => `「${name}」`).join('、') +
    t(`${TEXTS}.suggestion2`)
  )
}
