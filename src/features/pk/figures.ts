import type { PkTally } from '@/api/pk'
import { MISSING, percent } from '@/core'

/** "08:30" for a second of the day. The day's end is "24:00". */
export const timeOfDay = (seconds: number) =>
  [seconds / 3600, (seconds % 3600) / 60].map((part) => String(Math.floor(part)).padStart(2, '0')).join(':')

export const combatText = (combat?: number | null, missing = MISSING) =>
  combat != null && combat >= 0 ? String(combat) : missing

export const signed = (change?: number) => (change && change > 0 ? `+${change}` : String(change ?? ''))

/** A percentage with two decimals, without the sign. */
export const rateText = (part: number, total: number) => percent(part, total, 0).toFixed(2)

export const winRate = (tally?: PkTally | null) =>
  tally?.Count ? rateText(tally.WinCount, tally.Count) : undefined

const STAR_FLOORS = [60, 61, 71, 81, 91, 100]

/** Zero to six. The bands go by the rate as it is shown, and are not those of the judge pages' cups. */
export const starsFor = (rate: string) => STAR_FLOORS.filter((floor) => Number(rate) >= floor).length

const lettersOf = (answer: string) => [...new Set(answer.split(';'))].sort().join()

/** Letters travel in the order in which they were chosen, so they are compared as sets. */
export const isSameChoice = (answer?: string, right?: string) =>
  !!answer && !!right && lettersOf(answer) === lettersOf(right)
