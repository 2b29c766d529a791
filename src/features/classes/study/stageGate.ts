import type { ClassStage } from '@/api/classes'

/** Only the stage just before counts. Where that one has an exam to pass, its progress does not matter. */
export function isStageOpen(stages: ClassStage[], stage: ClassStage): boolean {
  const previous = stages[stages.indexOf(stage) - 1]
  if (!previous) return true
  if (previous.IsPassToNext) return !!previous.IsPass
  return !stage.IsNotAllowSkip || (previous.LearningProgress ?? 0) >= 100
}
