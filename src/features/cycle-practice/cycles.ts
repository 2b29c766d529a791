/*
 * Decides how a practice cycle is shown in a list: the icon of its state, the button or tag beside
 * it, and the days it covers. The running cycle and the others take their labels from separate
 * tables, because the same state calls for different actions.
 */
import type { CyclePracticeInfo, CycleState } from '@/api/cycle-practice'
import type { Tone } from '@/components'
import { distinct, formatDate, type MessageKey } from '@/core'

export const STATE_ICONS: Record<CycleState, string> = {
  Complete: '/static/practice/dailyPractice/icon_hege.svg',
  NoPass: '/static/practice/dailyPractice/icon_buhege.svg',
  NoJoin: '/static/practice/dailyPractice/icon_weicanjia.svg',
  NoStart: '/static/practice/dailyPractice/icon_zanweikaiqi.svg',
}

/** A tag when it has a tone, else a button. */
interface Operation {
  label: MessageKey
  tone?: Tone
  disabled?: boolean
}

/**
 * States without an entry, `NoPass` and `NoStart`, fall back to `CONTINUE`.
 */
const TODAY: Partial<Record<CycleState, Operation>> = {
  Complete: { label: 'pages.integral.index.components.item.complish', disabled: true },
  NoJoin: { label: 'pages.island.study.components.practiceSelectPopup.okText' },
}
const CONTINUE: Operation = { label: 'pages.positionQualification.index.components.cardQuestion.continue' }

const OTHER_DAYS: Record<CycleState, Operation> = {
  Complete: { label: 'pages.courseLearning.course.components.courseContent.finished', tone: 'green' },
  NoPass: { label: 'pages.practice.dailyPractice.list.list.state.nohege', tone: 'red' },
  NoJoin: { label: 'pages.exam.unattend', tone: 'gray' },
  NoStart: { label: 'pages.practice.dailyPractice.list.list.state.nostart', disabled: true },
}

/**
 * A current cycle always gets an operation. Another one gets none if its state is not in the
 * table.
 */
export const operationOf = ({ IsCurrent, CycPracticeState }: CyclePracticeInfo): Operation | undefined =>
  IsCurrent ? (TODAY[CycPracticeState] ?? CONTINUE) : OTHER_DAYS[CycPracticeState]

/**
 * A cycle that starts and ends on the same day shows a single date, because `distinct` drops the
 * second before joining.
 */
export function daysOf({ StartTime, EndTime }: CyclePracticeInfo) {
  return distinct([StartTime, EndTime].map((time) => formatDate(time, 'D'))).join(' ～ ')
}
