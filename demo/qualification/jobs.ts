/*
 * Holds the fixed list of jobs and works out which jobs, matrices and courses a user has.
 * Everything starts from matricesOf: a user with no matrix has no jobs, and a job points to
 * matrices by their place in that list, so its order matters.
 */
import { JobState } from '../../src/api/qualification'
import { idOf, refuse } from '../frame'
import { coursesUnder, matricesOf } from '../island'
import type { Person } from '../stores'

/**
 * The state belongs to the job and not to a user, so users who have the job see the same state.
 */
export interface Job {
  JobId: string
  JobName: string
  state: number
  /** Places among the user's matrices. */
  matrices: number[]
  /** The completion that each matrix needs, in per cent. */
  courses: number
  /**
   * In per cent too; 0 asks for no questions.
   */
  questions: number
  /** Left out, the exams' pass score is enough. */
  score?: number
}

export const jobIdOf = (key: 'field' | 'panel' | 'utility' | 'relief') => idOf('job', key)

const JOBS: Job[] = [
  {
    JobId: jobIdOf('field'),
    JobName: '常减压装置外操上岗资质',
    state: JobState.Learning,
    matrices: [0, 1],
    courses: 80,
    questions: 60,
    score: 80,
  },
  {
    JobId: jobIdOf('panel'),
    JobName: '常减压装置内操上岗资质',
    state: JobState.InAudit,
    matrices: [1],
    courses: 15,
    questions: 0,
  },
  {
    JobId: jobIdOf('utility'),
    JobName: '催化裂化装置巡检资质',
    state: JobState.Approved,
    matrices: [2],
    courses: 15,
    questions: 0,
  },
  {
    JobId: jobIdOf('relief'),
    JobName: '催化裂化装置外操顶岗资质',
    state: JobState.NotApproved,
    matrices: [2],
    courses: 100,
    questions: 80,
  },
]

/**
 * One matrix is enough for the whole list, including jobs whose matrices the user lacks.
 */
export const jobsOf = (user: Person) => (matricesOf(user).length ? JOBS : [])

/**
 * Searches the user's own jobs, so a known id is also refused for a user without matrices.
 */
export const jobOf = (user: Person, id: string) =>
  jobsOf(user).find(({ JobId }) => JobId === id) ?? refuse('岗位资质不存在或已停用', 'NotFound')

/**
 * Places beyond the user's list are passed over: with one matrix, a job with [0, 1] gets just the
 * first.
 */
export const matricesIn = (user: Person, job: Job) =>
  matricesOf(user).filter((_, index) => job.matrices.includes(index))

export const coursesIn = (user: Person, jobs: Job[]) =>
  coursesUnder(jobs.flatMap((job) => matricesIn(user, job)).flatMap(({ chapters }) => chapters))
