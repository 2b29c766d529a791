/*
 * Tests the order and locking of a topic's stages, and the figures and standing of the reach
 * panel. `info` and `stage` build the smallest valid records, so each case names just the fields
 * it is about.
 */
import { describe, expect, it } from 'vitest'
import type { SubjectDetail, SubjectInfo, SubjectStage } from '@/api/topics'
import { PAST_DEADLINE } from '../topic'
import { reachOf } from './reach'
import { orderStages, stageLock } from './stages'

const info = (fields: Partial<SubjectInfo>): SubjectInfo => ({
  Name: '',
  Manager: 1,
  BeginTime: '',
  ...fields,
})
/**
 * The parameters come in this order so that `progress.map(stage)` can use a list's values as
 * progress and their positions as stage indices.
 */
const stage = (LearningProgress: number, StageIndex: number): SubjectStage => ({
  StageIndex,
  StageName: '',
  LearningProgress,
  UserChapters: [{ CourseId: 'course' }],
})

describe('the stages of a topic', () => {
  it.each([
    [
      [2, 0, 1],
      [0, 1, 2],
    ],
    [
      [2, 1],
      [1, 2],
    ],
    [[0, 5, 0], [0]],
  ])('shows the indices %j as %j', (given, shown) => {
    // For 0, 5, 0 there are three stages, so the indices 0 to 3 are looked up. The 5 is out of
    // reach, and the second 0 loses to the first.
    expect(orderStages(given.map((index) => stage(0, index))).map(({ StageIndex }) => StageIndex)).toEqual(
      shown,
    )
  })

  it.each([
    [false, [0, 0, 0], [false, false, false]],
    [true, [99, 100, 0], [false, true, false]],
    [true, [100, 0, 0], [false, false, true]],
  ])('with a forced order %s and progress %j locks %j', (IsSkipChapter, progress, locked) => {
    // With progress 99, 100, 0 in a forced order, the first stage has none before it, the second
    // waits for the 99, and the third is open because the second has reached 100.
    const stages = progress.map(stage)
    expect(stages.map((_, place) => !!stageLock(info({ IsSkipChapter }), stages, place))).toEqual(locked)
  })

  it('locks a stage without chapters, and gives the deadline as the first reason', () => {
    const stages = [{ ...stage(0, 0), UserChapters: [] }]
    expect(stageLock(info({}), stages, 0)).toBeTruthy()
    expect(stageLock(info({ EndTime: '2020-01-01T00:00:00' }), stages, 0)).toBe(PAST_DEADLINE)
  })
})

describe('the reach panel', () => {
  const Info = info({
    RequireContent: {
      ExamRequires: [{ Enabled: true, Value: 79.5 }],
      StudyRequires: [{ Enabled: false, Value: 90 }, { Enabled: true }],
    },
  })

  it('reads the requirements by position, and only the enabled ones', () => {
    // Position decides the meaning: the first study requirement is progress, here disabled, and
    // the second is minutes, enabled without a value and so '0'.
    const { figures } = reachOf({ Info, ExamAvgScore: 66.6, LearningTime: 45.5, LearningProgress: 0.29 })
    expect(figures.map(({ value, goal }) => [value, goal])).toEqual([
      ['67', '79.5'],
      ['45.50', '0'],
      ['29%', undefined],
    ])
  })

  it.each<[SubjectDetail | undefined, string]>([
    [undefined, 'unLearned'],
    [{ LearningProgress: 0.004 }, 'unLearned'],
    [{ LearningProgress: 0.006 }, 'learning'],
    [{ Info }, 'unGradate'],
    [{ Info, IsGradate: true }, 'isGradate'],
  ])('case %# stands as expected', (detail, standing) => {
    expect(reachOf(detail).standing).toBe(standing)
  })
})
