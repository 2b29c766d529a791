import type { ClassExamItem, Requirement } from '@/api/classes'
import type { ExamHistoryItem } from '@/api/exams'
import { dayjs, isPast, t, serverNow } from '@/core'

/** An exam under way that has been sat is on two tabs, and one that has not begun is on none. */
export function examTabs<Entry extends ClassExamItem>(entries: Entry[], now = dayjs(serverNow())) {
  const ended = ({ Exam }: Entry) => isPast(Exam.EndTime, now)
  const sat = ({ Results }: Entry) => !!Results?.Times
  return {
    underway: entries.filter((entry) => !now.isBefore(entry.Exam.StartTime) && !ended(entry)),
    completed: entries.filter(sat),
    pastdue: entries.filter((entry) => ended(entry) && !sat(entry)),
  }
}

/** The exam's `MaxScore` is the full score; the learner's is their best. */
export const completedExam = ({ Exam, Results }: ClassExamItem): ExamHistoryItem => ({
  ...Exam,
  TotalScore: Exam.MaxScore,
  IsSim: Exam.ExamType === 'SimExam' ? 1 : 0,
  StudyTimes: Results?.Times ?? 0,
  MaxScore: Results?.MaxScore ?? 0,
  MinScore: Results?.MinScore ?? 0,
  AvgScore: Results?.AvgScore ?? 0,
})

export const requirementLines = (requirements?: Requirement[] | null) =>
  (requirements ?? [])
    .filter(({ Enabled }) => Enabled)
    .map(({ Type, Name, Value, Unit }) =>
      Type === 'Assessment'
        ? Name
        : `${Name}${t('pages.exam.components.cardNormal.reach')} ${Math.round(Value)} ${Unit ?? ''}`,
    )
