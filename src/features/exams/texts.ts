/*
 * Turns an exam's type and period into display text: a known type goes through a translation key
 * chosen by `length`, and one without captions comes back unchanged, so its raw value is shown.
 */
import { periodText, t } from '@/core'

const TYPE_CAPTIONS = {
  TheoryExam: {
    long: 'pages.exam.confirm.examType.TheoryExam',
    short: 'pages.island.history.components.card.TheoryTest',
  },
  SimExam: {
    long: 'pages.exam.confirm.examType.SimExam',
    short: 'pages.island.history.components.card.SimTest',
  },
} as const

export function examTypeText(type: string, length: 'long' | 'short') {
  return type === 'TheoryExam' || type === 'SimExam' ? t(TYPE_CAPTIONS[type][length]) : type
}

export const rangeText = (exam: { StartTime: string; EndTime?: string | null }, separator = '~') =>
  periodText(exam.StartTime, exam.EndTime, separator)
