import type { SubjectInfo, SubjectStage } from '@/api/topics'
import { t } from '@/core'
import { isPastDeadline, PAST_DEADLINE } from '../topic'

/** One stage for each index, from 0 up to and including their number. */
export const orderStages = (stages: SubjectStage[]) =>
  Array.from({ length: stages.length + 1 }, (_, index) =>
    stages.find(({ StageIndex }) => StageIndex === index),
  ).filter((stage) => !!stage)

/** Why the stage at this place is locked. */
export function stageLock(info: SubjectInfo | null | undefined, stages: SubjectStage[], place: number) {
  if (isPastDeadline(info)) return PAST_DEADLINE
  const before = stages[place - 1]
  const waiting = info?.IsSkipChapter && before && (before.LearningProgress ?? 0) < 100
  if (waiting || !stages[place]?.UserChapters?.length)
    return t('pages.special.study.components.stage.disableTip')
}
