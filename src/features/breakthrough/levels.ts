/*
 * Derives from a level's record whether it can be started or practised and which flag it shows.
 * `startRefusal` looks at chances and the cap first and then falls back on `practiceRefusal`, so
 * the first reason found is the one given. A refusal is a text, and `undefined` means go ahead.
 */
import type { PointAnswerLevel } from '@/api/breakthrough'
import { sum, t } from '@/core'

export const isLimited = (level: PointAnswerLevel) => level.PointMaxTimes !== 0

/**
 * Attempts may exceed the maximum: 4 of 3 give 0, not -1. Without a limit the result is 0 too, so
 * `isLimited` has to be asked first.
 */
export const chancesLeft = (level: PointAnswerLevel) =>
  Math.max(0, level.PointMaxTimes - level.UserPointNumber)

export const hasNoChance = (level: PointAnswerLevel) => isLimited(level) && !chancesLeft(level)

export const isCapReached = (levels: PointAnswerLevel[], cap = 0) =>
  cap !== 0 && cap <= sum(levels, (level) => level.UserPointNumber)

export function flagOf({ HasPass, IsUnLock, UserPointNumber }: PointAnswerLevel) {
  if (HasPass) return 'passed'
  return IsUnLock && UserPointNumber ? 'unpassed' : undefined
}

export function practiceRefusal({ QuestionNumber }: PointAnswerLevel) {
  return QuestionNumber > 0 ? undefined : t('pages.breakthrough.list.components.card.noQuestionTip')
}

/** The daily cap and `CanJoin` hold back only the levels that have a limit of their own. */
export function startRefusal(level: PointAnswerLevel, capReached: boolean) {
  if (isLimited(level) && (hasNoChance(level) || capReached || !level.CanJoin))
    return t('pages.breakthrough.list.components.card.noChanceTip')
  return practiceRefusal(level) ?? (level.HasPass ? '已通关' : undefined)
}
