import type { StageContent } from '@/api/classes'
import type { StudyWare } from '@/api/courses'
import { sum } from '@/core'

export const isFinished = ({ AlreadyStudyTime, Duration }: StudyWare) => AlreadyStudyTime >= Duration

export const secondsLeft = (chapters: StudyWare[]) =>
  sum(chapters.map(({ AlreadyStudyTime, Duration }) => Math.max(0, Duration - AlreadyStudyTime)))

/** The chapters of a class's stage, in its order. What the project does not hold can only be studied on a computer. */
export function stageChapters(chapters: StudyWare[], contents: StageContent[]): StudyWare[] {
  return contents.map(
    ({ CourseOrWareID: id, CourseName, OrderIndex, LearningProgress }) =>
      chapters.find(({ CoursewareId }) => CoursewareId === id) ?? {
        WareId: id,
        CoursewareId: id,
        Fid: '',
        Name: CourseName,
        ResType: 6,
        Duration: 0,
        AlreadyStudyTime: 0,
        OrderIndex,
        QuestionCount: 0,
        Progress: LearningProgress,
        IsSim: true,
      },
  )
}

/**
 * Under forced order a step forward needs the chapter before the target finished. The first is its own predecessor.
 * What has been played counts, though the server may not have confirmed it yet.
 */
export function skipsAhead(
  chapters: StudyWare[],
  current: number,
  target: number,
  unconfirmed: (chapter: StudyWare) => number,
): boolean {
  const index = Math.max(target - 1, 0)
  const before = chapters[index]!
  return index >= current && before.AlreadyStudyTime + unconfirmed(before) < before.Duration
}
