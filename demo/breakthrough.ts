/*
 * Runs the level challenge: a ladder of timed papers where passing one level unlocks the next.
 * Nothing about progress is stored; boardOf derives it on each call from the user's works, and
 * ToStartAnswer checks that board before it creates a work. Submitting and judging then go through
 * that work, and passes decides from its tally whether the level is won.
 */
import { pointAnswerApi, pointAnswerConfigApi, type PointAnswerLevel } from '../src/api/breakthrough'
import { day, idOf, newId, refuse, serve, timeOf } from './frame'
import {
  account,
  CHOICE_TYPES,
  pastWork,
  pickQuestions,
  works,
  type Person,
  type Subject,
  type Work,
  type WorkSpec,
} from './stores'

const MODULE = 'PracticePointAnswer'
/**
 * Counts the attempts of a day over all levels together. It closes only levels that have a daily
 * limit themselves.
 */
const DAILY_CAP = 8
const POINTS_FOR_A_PASS = 5
/** A paper has this many questions more than must be right. */
const SPARE_QUESTIONS = 2

/**
 * A timesADay of 0 means no limit. The order is the order of unlocking.
 */
const LADDER: [name: string, needed: number, seconds: number, timesADay: number, subjects: Subject[]][] = [
  ['安全基础知识', 4, 120, 0, ['fire', 'electrical']],
  ['隐患辨识与排查', 5, 150, 0, ['electrical', 'equipment']],
  ['特殊作业管理', 6, 180, 3, ['operations']],
  ['危险化学品泄漏与火灾事故应急处置', 8, 180, 2, ['chemicals', 'fire']],
  ['机泵与设备综合挑战', 10, 240, 1, ['equipment', 'electrical']],
]

/**
 * The id comes from the name, so names must differ, and renaming a level cuts it off from works
 * made under the old id.
 */
export const levels = LADDER.map(([name, needed, seconds, timesADay, subjects]) => ({
  id: idOf('level', name),
  name,
  needed,
  seconds,
  timesADay,
  subjects,
}))

type Level = (typeof levels)[number]

const levelOf = (id: string) => levels.find((level) => level.id === id) ?? refuse('关卡不存在', 'NotFound')

/**
 * An unsubmitted work never passes, whatever its tally.
 */
const passes = (work: Work) => !!work.submittedAt && work.tally.Right >= levelOf(work.spec.projectId).needed

/**
 * A practice gets no `earns`. That does more than withhold points: boardOf recognises real
 * attempts by it.
 */
function specOf({ id, name, needed, subjects }: Level, seed: string, practice = false): WorkSpec {
  const questions = pickQuestions({
    subjects,
    baseTypes: CHOICE_TYPES,
    count: needed + SPARE_QUESTIONS,
    seed,
  })
  // The points are a function of the work because the outcome is not known when the paper is made.
  const earns = { task: MODULE, points: (work: Work) => (passes(work) ? POINTS_FOR_A_PASS : 0) }
  return { module: MODULE, projectId: id, title: name, questions, earns: practice ? undefined : earns }
}

/**
 * The numbers are indexes into the seed below. Work 1 has 7 questions with 1 wrong, and 6 right
 * reaches the 5 needed; work 2 has 8 with 4 wrong, and 4 right falls short of 6.
 */
export const PASSED_WORK_ID = idOf('level work', 1)
export const FAILED_WORK_ID = idOf('level work', 2)

// Each outcome belongs to the level at the same index. The learner thus starts with two levels
// passed, the third unlocked and one of its three tries for today used.
works.seed(() =>
  [
    { at: day(-6, '12:40'), wrong: 0 },
    { at: day(-2, '19:05'), wrong: 1 },
    // Begun and ended today, also just after midnight.
    { at: day(0, '00:10'), wrong: 4 },
  ].map((outcome, index) => {
    const id = idOf('level work', index)
    return pastWork(account('learner'), { ...specOf(levels[index]!, id), id }, outcome)
  }),
)

function boardOf(user: Person): PointAnswerLevel[] {
  // A practice earns nothing, and counts for nothing.
  const attempts = works.filter(
    (work) => work.user === user && work.spec.module === MODULE && work.spec.earns,
  )
  // Goes by the start of a work, so an attempt left unsubmitted also uses up a try.
  const today = attempts.filter(({ startedAt }) => startedAt >= timeOf(day(0)))
  const at = (level: Level) => (work: Work) => work.spec.projectId === level.id
  // The first level has none before it, and the missing level counts as passed, which unlocks it.
  const hasPassed = (level?: Level) => !level || attempts.filter(at(level)).some(passes)

  return levels.map((level, index) => {
    const used = today.filter(at(level)).length
    return {
      PointId: level.id,
      PointName: level.name,
      QuestionNumber: level.needed,
      PointTime: level.seconds,
      IsUnLock: hasPassed(levels[index - 1]),
      UserPointNumber: used,
      PointMaxTimes: level.timesADay,
      HasPass: hasPassed(level),
      CanJoin: !level.timesADay || (used < level.timesADay && today.length < DAILY_CAP),
    }
  })
}

serve(pointAnswerConfigApi.GetPointAnswerConfig, () => ({ MaxPointAnswerTimesDaily: DAILY_CAP }))

serve(pointAnswerApi.GetStudentPointAnswerList, ({ user }) => ({ List: boardOf(user) }))

serve(pointAnswerApi.ToStartAnswer, ({ user, data }) => {
  const level = levelOf(data.PointId)
  // The board has one entry per level in the order of `levels`, so the index fits both.
  const { IsUnLock, HasPass, CanJoin } = boardOf(user)[levels.indexOf(level)]!
  // Holds for exercises too, whereas the next two checks concern real attempts only.
  if (!IsUnLock) refuse('本关卡未解锁')
  if (!data.IsExercise && HasPass) refuse('本关卡已通关')
  if (!data.IsExercise && !CanJoin) refuse('今天的闯关次数已用尽')
  // The new id seeds the choice of questions, so a retry can bring another paper.
  const work = works.create(user, specOf(level, newId(), data.IsExercise))
  return { WorkId: work.id, QuestionList: work.paper() }
})

serve(pointAnswerApi.SubmitPractice, ({ user, data }) =>
  works.ownedBy(user, data.WorkId).submit(data.Answers, data.UseSecond),
)

serve(pointAnswerApi.GetJudgeState, ({ user, data }) => {
  const work = works.ownedBy(user, data.WorkId)
  // IsPass stays undefined until judging is complete, then becomes 1 or 0; a 0 sent earlier would
  // read as a failure.
  return { ...work.practiceResult(), IsPass: work.state === 'Complete' ? Number(passes(work)) : undefined }
})

serve(pointAnswerApi.GetPracticeResult, ({ user, data }) => ({
  List: works.ownedBy(user, data.WorkId).result(),
}))
