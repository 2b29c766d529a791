/*
 * Pins down when a level may be started or practised, when the daily cap is reached and which flag
 * a level shows. The table runs each set of fields through both refusal functions, which shows
 * where they part: spent chances stop a start but not a practice.
 */
import { expect, test } from 'vitest'
import type { PointAnswerLevel } from '@/api/breakthrough'
import { flagOf, isCapReached, practiceRefusal, startRefusal } from './levels'

const NO_CHANCE = '今天的闯关次数已用尽，请明天再来吧！'
const NO_QUESTIONS = '您所在的知识体系题目数量不足！'

/**
 * An open level with questions and three unused chances, so each case names just the fields that
 * matter to it.
 */
const level = (fields: Partial<PointAnswerLevel>): PointAnswerLevel => ({
  PointId: 'a',
  PointName: '安全基础知识',
  QuestionNumber: 8,
  PointTime: 60,
  IsUnLock: true,
  UserPointNumber: 0,
  PointMaxTimes: 3,
  HasPass: false,
  CanJoin: true,
  ...fields,
})

test.each([
  ['an open level', {}, false, undefined, undefined],
  ['no chance left', { UserPointNumber: 4 }, false, NO_CHANCE, undefined],
  ['the daily cap', {}, true, NO_CHANCE, undefined],
  ["the server's no", { CanJoin: false }, false, NO_CHANCE, undefined],
  [
    'no limit of its own',
    { PointMaxTimes: 0, UserPointNumber: 9, CanJoin: false },
    true,
    undefined,
    undefined,
  ],
  ['too few questions', { QuestionNumber: 0 }, false, NO_QUESTIONS, NO_QUESTIONS],
  ['too few questions and the cap', { QuestionNumber: 0 }, true, NO_CHANCE, NO_QUESTIONS],
  ['a passed level', { HasPass: true }, false, '已通关', undefined],
])('refusals of a start and a practice: %s', (_, fields, capReached, start, practice) => {
  expect(startRefusal(level(fields), capReached)).toBe(start)
  expect(practiceRefusal(level(fields))).toBe(practice)
})

test('the cap counts the attempts at all levels, and 0 is none', () => {
  // The attempts add up to 1 + 2 = 3, the passed level included, so a cap of 3 is reached and one
  // of 4 is not.
  const levels = [level({ UserPointNumber: 1, HasPass: true }), level({ UserPointNumber: 2 })]
  expect([0, 3, 4].map((cap) => isCapReached(levels, cap))).toEqual([false, true, false])
})

test('only a passed level or an open one tried today carries a flag', () => {
  const levels = [{ HasPass: true }, { UserPointNumber: 1 }, { UserPointNumber: 1, IsUnLock: false }, {}]
  expect(levels.map(level).map(flagOf)).toEqual(['passed', 'unpassed', undefined, undefined])
})
