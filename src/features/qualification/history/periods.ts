/*
 * Turns the periods of a course into texts for the history page. Study and practice records are
 * merged, sorted by their beginning and worded by one set of rules, whatever list they came from.
 */
import type { CourseStudyPeriod, PeriodRecord } from '@/api/qualification'
import { rateTone } from '@/components'
import { dayjs, formatDate, percent, t } from '@/core'

export const TEXTS = 'pages.positionQualification.history.components'

export const minutesText = (seconds: number) => (seconds / 60).toFixed(2) + t(`${TEXTS}.minutes`)

/** Coloured by the figure as it is shown. */
export function periodRate({ CorrectQuestionCount, TotalQuestionCount }: CourseStudyPeriod) {
  // The tone is taken from the rounded text, so a figure and its colour cannot disagree at a
  // threshold. Without questions the text is a bare 100.
  const shown = TotalQuestionCount ? percent(CorrectQuestionCount, TotalQuestionCount, 100).toFixed(2) : '100'
  return { text: `${shown}%`, tone: rateTone(Number(shown)) }
}

function titleOf({
  IsPromised,
  TotalQuestionCount,
  WareName,
  StudyTime,
  ImportResult,
  BeginTime,
  EndTime,
}: PeriodRecord) {
  const chapter = `【${WareName ?? ''}】`
  // The rules run from the most specific to the least: a promise may carry a study time as well
  // and must be caught first.
  if (IsPromised) return t(`${TEXTS}.completePromise`)
  if (TotalQuestionCount) return t(`${TEXTS}.join`) + chapter + t(`${TEXTS}.practice`)
  // Compared with null, since a study time of 0 is still a study entry and reads 0.00.
  if (StudyTime != null) return t(`${TEXTS}.learn`) + chapter + minutesText(StudyTime)
  if (ImportResult == null) return ''
  // An imported result tells no study time, only when the class began and ended.
  return `${t(`${TEXTS}.classHour`)} ${minutesText(EndTime ? dayjs(EndTime).diff(BeginTime, 'second') : 0)}`
}

function entryOf(record: PeriodRecord) {
  // The counts default to 0 for records without questions; their rate is then left out below.
  const rate = percent(record.CorrectQuestionCount ?? 0, record.TotalQuestionCount ?? 0, 0)
  return {
    title: titleOf(record),
    time: formatDate(record.BeginTime) + (record.EndTime ? ` ~ ${formatDate(record.EndTime)}` : ''),
    rate: record.TotalQuestionCount ? { text: `${rate.toFixed(2)}%`, tone: rateTone(rate) } : undefined,
  }
}

/** The newest first. */
export const timelineOf = ({ StudyRecords, PracticeRecords }: CourseStudyPeriod) =>
  [...(StudyRecords ?? []), ...(PracticeRecords ?? [])]
    .sort((a, b) => dayjs(b.BeginTime).diff(a.BeginTime))
    .map(entryOf)
