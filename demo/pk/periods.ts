/*
 * Makes up the battle periods around today's date and tells which is the latest and whether it
 * still runs.
 */
import type { PkPeriod } from '../../src/api/pk'
import { action, day, idOf, isPast, rows } from '../frame'

/**
 * Each period ends the day before the next newer one starts: the second runs from day -80 to day
 * -21, the first from day -20 to day 39.
 */
const DAYS = 60
const NAMES = ['全员安全技能争霸赛', '消防安全知识擂台', '特殊作业规范对抗赛', '设备管理知识挑战赛']

export type Period = PkPeriod & { PeriodName: string }

/** Newest first; the first one is running. */
export const periods = rows(() =>
  NAMES.map((name, age): Period => ({
    PeriodId: idOf('pk-period', name),
    PeriodName: `第${NAMES.length - age}期 ${name}`,
    DateStart: day(-20 - age * DAYS, '00:00'),
    DateEnd: day(-21 - (age - 1) * DAYS, '23:59'),
    TimesLimit: 10,
    StartTime: 0,
    EndTime: 86400,
    QuestionNumber: 5,
    SecondLimit: 20,
    CombatShow: 'Classical',
  })),
)

export const latestPeriod = () => periods.all()[0]!
export const runningPeriod = () => (isPast(latestPeriod().DateEnd) ? null : latestPeriod())

export const changePkPeriod = action('changePkPeriod', (change: Partial<PkPeriod>) =>
  Object.assign(latestPeriod(), change),
)
