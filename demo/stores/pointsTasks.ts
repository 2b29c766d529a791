/*
 * Fills the points ledger with made-up past learning and holds the task names and daily limits. At
 * seeding, the list of past days is built once and shared, and each veteran's own random stream
 * decides on which of those days they learned and what they earned. One login grant per veteran is
 * added on top.
 */
import dayjs from 'dayjs'
import { dateText, now } from '../frame/clock'
import { seededRandom } from '../frame/random'
import { account, people, type Person } from './people'
import { grants, type Grant } from './points'

/** The task types in the order in which the points pages show them. */
export const TASK_NAMES: Record<string, string> = {
  CommonPeopleOnline: '每日登录',
  ResourceCourseStudy: '课程学习',
  RescourceCourseExam: '课程测验',
  ResourceQuestionQuestionbank: '题库练习',
  PracticePointAnswer: '闯关答题',
  PracticeWeekPractice: '每周一练',
  PracticeCyclePractice: '周期练习',
  PracticeUserPK: '双人对战',
  ExaminationFormalExam: '在线考试',
  TrainSubjectFormalLearning: '专题学习',
  TrainSubjectFormalExam: '专题测验',
  IslandResourceQuestion: '矩阵练习',
  EvaluationSurvey: '问卷调查',
  CommunicationShareCenterPublish: '经验分享',
  CommunicationExpertCenterAnswerd: '专家答疑',
}

/**
 * `module` holds a task type, a key of `TASK_NAMES`.
 */
type Task = [module: string, limit: number, description: string]

/** The day's tasks. Each is named like the task type that earns its points. */
export const DAILY_TASKS: Task[] = [
  ['CommonPeopleOnline', 1, '每天首次登录得1分'],
  ['ResourceCourseStudy', 20, '课程每学习满1分钟得1分'],
  ['ResourceQuestionQuestionbank', 10, '题库练习每答对1题得1分'],
  ['PracticePointAnswer', 5, '闯关答题，每通过1关得5分'],
  ['PracticeUserPK', 4, '参加双人对战，获胜得分更多'],
  ['ExaminationFormalExam', 20, '参加正式考试，按成绩得分'],
  ['EvaluationSurvey', 2, '每提交1份问卷得2分'],
]

/**
 * What a past grant can be drawn from. Course study has two rows and so two chances in the draw.
 * No `most` exceeds the limit of the daily task of the same name, where there is one.
 */
const PAST_LEARNING: [task: string, most: number, titles: string[]][] = [
  ['ResourceCourseStudy', 12, ['有限空间作业安全规范', '灭火器与消火栓的使用', '离心泵启停与日常巡检']],
  ['ResourceCourseStudy', 12, ['高处作业防坠落', '危险化学品储运管理', '检修作业能量隔离']],
  ['ResourceQuestionQuestionbank', 10, ['安全生产基础题库', '消防安全题库', '电气安全题库']],
  ['PracticePointAnswer', 5, ['安全知识闯关']],
  ['IslandResourceQuestion', 10, ['岗位矩阵练习']],
  ['ExaminationFormalExam', 20, ['月度安全知识考试', '岗位操作规程测验']],
]

/** The days from the first of last year to yesterday. */
function pastDays() {
  // Today is left out: on 10 March the list runs from 1 January of last year to 9 March.
  const today = dayjs(now()).startOf('day')
  const first = today.subtract(1, 'year').startOf('year')
  return Array.from({ length: today.diff(first, 'day') }, (_, index) =>
    first.add(index, 'day').format('YYYY-MM-DD'),
  )
}

function pastGrants({ UserId: userId, Username }: Person, days: string[]): Grant[] {
  // Seeded by user, so each person has a stream of their own. The order of the draws matters: one
  // more or one fewer shifts all that follow.
  const random = seededRandom('points', userId)
  const diligence = Username === 'learner' ? 0.62 : random.int(15, 85) / 100
  // `filter` goes through all the days before `map` starts, so every attendance draw comes before
  // the first task is picked.
  return days
    .filter(() => random.chance(diligence))
    .map((date) => {
      const [task, most, titles] = random.pick(PAST_LEARNING)
      // Hours and minutes start at 10, so they have two digits without padding.
      const time = `${date}T${random.int(10, 20)}:${random.int(10, 59)}:00`
      // The lower bound is half of `most`, rounded down: 5 gives 2, 12 gives 6.
      return { userId, task, points: random.int(most >> 1, most), title: random.pick(titles), time }
    })
}

grants.seed(() => {
  const days = pastDays()
  // Compares by identity, so `account` must return the very object that is in `people`. The
  // newcomer gets nothing from this seed.
  const veterans = people.filter((person) => person !== account('newcomer'))
  const time = dateText()
  return veterans.flatMap((person) => [
    ...pastGrants(person, days),
    { userId: person.UserId, task: 'CommonPeopleOnline', points: 1, title: '每日登录', time },
  ])
})
