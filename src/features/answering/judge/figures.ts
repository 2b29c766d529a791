import type { JudgeResult, PracticeJudgeResult } from '@/api/answering'
import type { AnswerShowMode } from '@/api/records'
import type { MessageKey } from '@/core'

/** What a judge screen shows of a judged work. */
export interface Figures {
  right: number
  /** Unanswered questions too. */
  wrong: number
  score?: number | string
  /** The page's own time stands in for a missing one. */
  seconds?: number | null
  /** "Paper" when missing. */
  mode?: AnswerShowMode | null
}

/** For pages that read nothing but the counts. */
export function countFigures({ StateNumber }: JudgeResult): Figures {
  const { Right, Wrong, NoAnswer } = StateNumber ?? {}
  return { right: Right ?? 0, wrong: (Wrong ?? 0) + (NoAnswer ?? 0) }
}

export function workFigures(reply: JudgeResult): Figures {
  return {
    ...countFigures(reply),
    score: reply.UserScore,
    seconds: reply.UseSecond,
    mode: reply.AnswerShowMode,
  }
}

export function practiceFigures({ RightCount, ErrorCount, UserScore }: PracticeJudgeResult): Figures {
  return { right: RightCount ?? 0, wrong: ErrorCount ?? 0, score: UserScore }
}

export const PASS_RATE = 60

/** In per cent, unrounded. */
export const correctRate = ({ right, wrong }: Figures) =>
  right + wrong ? (100 * right) / (right + wrong) : 100

/** From 0 below the pass rate to 6 without a mistake. */
export function cupStars(rate: number) {
  if (rate < PASS_RATE) return 0
  return rate >= 100 ? 6 : Math.ceil(rate / 10) - 5
}

export function encouragement(rate: number, keepOnFrom = PASS_RATE): MessageKey {
  if (rate >= 100) return 'pages.exam.judge.components.card.great'
  return `pages.exam.judge.components.card.${rate >= keepOnFrom ? 'keepOn' : 'attention'}`
}

/** The two largest units, or the seconds alone. */
export function timeUsedParts(total: number): [amount: number, unit: MessageKey][] {
  const parts: [number, MessageKey][] = [
    [Math.floor(total / 3600), 'global.hours'],
    [Math.floor(total / 60) % 60, 'global.minutes'],
    [Math.floor(total) % 60, 'global.seconds'],
  ]
  return total >= 3600 ? parts.slice(0, 2) : parts.slice(total >= 60 ? 1 : 2)
}
