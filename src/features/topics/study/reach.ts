import type { SubjectDetail, SubjectRequirement } from '@/api/topics'

const required = (requirement: SubjectRequirement | undefined, show: (value: number) => string) =>
  requirement?.Enabled ? show(requirement.Value ?? 0) : undefined

const minutesText = (minutes: number) => minutes.toFixed(Number.isInteger(minutes) ? 0 : 2)
const percentText = (percent: number) => `${Math.round(percent)}%`

/** How far the learner has come against a topic's requirements. `label` and `standing` end message keys. */
export function reachOf({
  Info,
  ExamAvgScore,
  LearningTime,
  LearningProgress,
  IsGradate,
}: SubjectDetail = {}) {
  const [score] = Info?.RequireContent?.ExamRequires ?? []
  const [progress, minutes] = Info?.RequireContent?.StudyRequires ?? []
  const percent = Math.round(100 * (LearningProgress ?? 0))

  const figures = [
    { label: 'requireExam', value: String(Math.round(ExamAvgScore ?? 0)), goal: required(score, String) },
    { label: 'requireLength', value: minutesText(LearningTime ?? 0), goal: required(minutes, minutesText) },
    { label: 'requireProgress', value: percentText(percent), goal: required(progress, percentText) },
  ] as const

  function standing() {
    if (IsGradate) return 'isGradate'
    if (figures.some(({ goal }) => goal)) return 'unGradate'
    return percent ? 'learning' : 'unLearned'
  }

  return { figures, standing: standing() } as const
}
