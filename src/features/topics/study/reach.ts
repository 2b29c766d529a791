/*
 * Turns a topic's detail into three figures, each with an optional goal, and one overall standing.
 * Missing fields count as zero, and a call without a detail gives zeros and `unLearned`.
 */
import type { SubjectDetail, SubjectRequirement } from '@/api/topics'
import { scoreText } from '@/core'

/**
 * An enabled requirement without a value gives the goal '0', a non-empty string that still counts
 * as a goal in `standing`.
 */
const required = (requirement: SubjectRequirement | undefined, show: (value: number) => string) =>
  requirement?.Enabled ? show(requirement.Value ?? 0) : undefined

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
  // Rounded before `standing` reads it: a progress of 0.004 becomes 0 and stays `unLearned`, while
  // 0.006 becomes 1 and is `learning`.
  const percent = Math.round(100 * (LearningProgress ?? 0))

  const figures = [
    { label: 'requireExam', value: String(Math.round(ExamAvgScore ?? 0)), goal: required(score, String) },
    { label: 'requireLength', value: scoreText(LearningTime ?? 0), goal: required(minutes, scoreText) },
    { label: 'requireProgress', value: percentText(percent), goal: required(progress, percentText) },
  ] as const

  function standing() {
    if (IsGradate) return 'isGradate'
    if (figures.some(({ goal }) => goal)) return 'unGradate'
    return percent ? 'learning' : 'unLearned'
  }

  return { figures, standing: standing() } as const
}
