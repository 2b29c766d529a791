/*
 * Checks whether the second of two stages is open, given the state of the first.
 */
import { expect, test } from 'vitest'
import type { ClassStage } from '@/api/classes'
import { isStageOpen } from './stageGate'

test.each<[Partial<ClassStage>, boolean, boolean]>([
  [{ IsPassToNext: true, LearningProgress: 100 }, false, false],
  [{ IsPassToNext: true, IsPass: true, LearningProgress: 30 }, true, true],
  [{ LearningProgress: 99.5 }, true, false],
  [{ LearningProgress: 99.5 }, false, true],
  [{ LearningProgress: 100 }, true, true],
  [{}, true, false],
])('after %j, a stage with IsNotAllowSkip %s is open: %s', (previous, IsNotAllowSkip, open) => {
  // Skipping is forbidden for the first stage too, yet it is expected to be open, as nothing
  // precedes it.
  const first = { StageId: 'a', StageName: '', IsNotAllowSkip: true, ...previous }
  const stages = [first, { StageId: 'b', StageName: '', IsNotAllowSkip }]
  // The stages passed are the array's own objects, because `isStageOpen` finds them by identity.
  expect(stages.map((stage) => isStageOpen(stages, stage))).toEqual([true, open])
})
