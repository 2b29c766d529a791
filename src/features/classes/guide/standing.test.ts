/*
 * Checks what is derived from a learner's summary of a class: the stage to go on with, the
 * progress bars and the figure reached for each requirement. Several summaries leave parts out,
 * which shows what a missing list or figure turns into.
 */
import { expect, test } from 'vitest'
import { scoreText } from '@/core'
import { progressRows, requirementRows, stageToContinue } from './standing'

/**
 * The stages are listed as 2, 1, 3, and the arguments follow that order: `contents(0.99, 1, 0)`
 * leaves stage 2 at 0.99 with stage 1 done, so s2 is the first unfinished one.
 */
const contents = (...progress: number[]) =>
  [2, 1, 3].map((StageIndex, i) => ({
    StageIndex,
    StageId: `s${StageIndex}`,
    Duration: 60,
    Summary: { Progress: progress[i]! },
  }))
const stages = ['s1', 's2', 's3'].map((StageId) => ({ StageId, StageName: '' }))

test('study goes on in the first unfinished stage, and starts over when there is none', () => {
  expect(stageToContinue({ Contents: contents(0.99, 1, 0) }, stages)?.StageId).toBe('s2')
  expect(stageToContinue({ Contents: contents(1, 1, 1) }, stages)?.StageId).toBe('s1')
  expect(stageToContinue({ Contents: contents(0, 0, 0) }, [])).toBeUndefined()
})

test('a bar shows the overall progress, or else the share that is done; empty lists give no row', () => {
  const LearningSummary = { Summary: { ValidMinutes: 1, Progress: 0.4 } }
  // One of three stages is done, but the overall progress of 0.4 wins and gives 40. One of two
  // tests has attempts, so its bar shows 50.
  expect(
    progressRows({
      Contents: contents(0, 1, 0),
      LearningSummary,
      Tasks: [],
      Tests: [{ Results: { Times: 2 } }, {}],
    }),
  ).toEqual([
    { kind: 'course', done: 1, total: 3, progress: 40 },
    { kind: 'test', done: 1, total: 2, progress: 50 },
  ])
  expect(progressRows({ Contents: contents(1, 1, 1), Tasks: null })).toMatchObject([{ progress: 100 }])
})

test('each enabled requirement gets the figure of its type', () => {
  const types = [
    'TestingAvgScore',
    'ExamMaxScore',
    'LearningProgress',
    'Assessment',
    'Attendance',
    'LearningMinutes',
  ]
  // The disabled 'LearningMinutes' yields no row. A progress of 0.07 becomes 7, a missing exam
  // summary counts as 0, and attendance has no figure.
  const rows = requirementRows(
    types.map((Type) => ({ Type, Enabled: Type !== 'LearningMinutes', Name: '', Value: 0, Unit: '' })),
    {
      TestSummary: { Summary: { AvgScore: 85.456 } },
      LearningSummary: { Summary: { ValidMinutes: 9, Progress: 0.07 } },
    },
    { ToAssess: true, AssessResult: [{}] },
  )
  const shown = rows.map(({ reached }) => (typeof reached === 'number' ? scoreText(reached) : reached))
  expect(shown).toEqual(['85.46', '0', '7', true, undefined])
})
