/*
 * Turns a class's result summary into what its guide displays: requirement rows with the learner's
 * figures, progress rows for courses, tasks and tests, and the stage to go on with. The functions
 * only compute from their arguments. The progress rows and the choice of stage share one rule,
 * that a content is finished at a `Progress` of exactly 1. Absent parts of the summary count as
 * zero or as empty lists, so even `{}` can be passed.
 */
import type { ClassAssess, ClassResultSummary, ClassStage, Requirement } from '@/api/classes'
import { percent } from '@/core'

export const GUIDE_TEXT = 'pages.trainingClass.introduction.components'

export interface RequirementRow extends Requirement {
  /** The learner's figure; for the evaluation, whether it is written. Absent for a type that the app does not know. */
  reached?: number | boolean
}

export function requirementRows(
  requirements: Requirement[] | null | undefined,
  { TestSummary, ExamSummary, LearningSummary }: ClassResultSummary,
  assess?: ClassAssess,
): RequirementRow[] {
  // Keyed by a requirement's `Type`. Progress comes as a fraction and is scaled to match, so 0.5
  // becomes 50.
  const figures: Record<string, number | boolean> = {
    TestingAvgScore: TestSummary?.Summary?.AvgScore ?? 0,
    TestingMaxScore: TestSummary?.Summary?.MaxScore ?? 0,
    ExamAvgScore: ExamSummary?.Summary?.AvgScore ?? 0,
    ExamMaxScore: ExamSummary?.Summary?.MaxScore ?? 0,
    LearningMinutes: LearningSummary?.Summary?.ValidMinutes ?? 0,
    LearningProgress: 100 * (LearningSummary?.Summary?.Progress ?? 0),
    Assessment: !!assess?.AssessResult?.length,
  }
  return (requirements ?? [])
    .filter(({ Enabled }) => Enabled)
    .map((item) => ({ ...item, reached: figures[item.Type] }))
}

export interface ProgressRow {
  kind: 'course' | 'task' | 'test'
  done: number
  total: number
  /** From 0 to 100. */
  progress: number
}

type Content = NonNullable<ClassResultSummary['Contents']>[number]
const isFinished = ({ Summary }: Content) => Summary?.Progress === 1

export function progressRows({ Contents, Tasks, Tests, LearningSummary }: ClassResultSummary): ProgressRow[] {
  function row(kind: ProgressRow['kind'], marks: unknown[] = [], share = 0): ProgressRow {
    const done = marks.filter(Boolean).length
    // A share that is absent or 0 falls back to counting the marks: 0.4 gives 40 whatever they
    // say.
    return { kind, done, total: marks.length, progress: 100 * share || percent(done, marks.length, 0) }
  }
  return [
    row('course', Contents?.map(isFinished), LearningSummary?.Summary?.Progress),
    row(
      'task',
      Tasks?.map(({ IsComplete }) => IsComplete),
    ),
    row(
      'test',
      Tests?.map(({ Results }) => Results?.Times),
    ),
  ].filter(({ total }) => total)
}

/** The first stage with something left to study. Whoever has finished them all starts over. */
export function stageToContinue(
  { Contents }: ClassResultSummary,
  stages: ClassStage[],
): ClassStage | undefined {
  // Copied first, because `sort` works in place and would reorder the caller's summary.
  const ordered = [...(Contents ?? [])].sort((a, b) => a.StageIndex - b.StageIndex)
  const next = ordered.find((content) => !isFinished(content)) ?? ordered[0]
  return stages.find(({ StageId }) => StageId === next?.StageId)
}
