/*
 * Fills the shared stores with a past for the classes: study logs, exams, attempts, evaluations
 * and notices. The entries are tied together by class id and exam id, and their days are chosen to
 * fit the drafts, so that the learner is partway through the safety class while two colleagues
 * have graduated from it.
 */
import { CLASS_MODULE } from '../../src/api/classes'
import { pastStudy, studyLogs } from '../courses'
import { defineExam, examIdOf, exams, pastAttempt } from '../exams'
import { day } from '../frame'
import { draftNotice, notices } from '../notices'
import { account, colleagues, works, type Person } from '../stores'
import { classes, classId, drafts, chaptersOf, type ClassKey } from './model'
import { assessAnswers, meets } from './standing'

/** Two of the learner's group have graduated from the safety class already. */
const graduates = () => colleagues().slice(0, 2)

function studied(user: Person, key: ClassKey, share: number, at: string) {
  const projId = classId(key)
  return pastStudy(user, {
    module: CLASS_MODULE,
    projId,
    chapters: chaptersOf(classes.get(projId)),
    share,
    at,
  })
}

// Study is dated three days after the class began, so the safety class, starting on day -12, has
// it on day -9. Drafts without a share add nothing.
studyLogs.seed(() => [
  ...drafts.flatMap(([key, { studied: share, days }]) =>
    share ? studied(account('learner'), key, share, day(days[0] + 3, '14:30')) : [],
  ),
  ...graduates().flatMap((user) => studied(user, 'safety', 1, day(-4, '10:00'))),
])

/**
 * examsOf finds a class's exams by this ownerId.
 */
const heldBy = (key: ClassKey) => ({
  ownerId: classId(key),
  ModuleId: CLASS_MODULE,
  module: 'TrainClassFormal',
})
/**
 * Repeats the days of the safety draft, so the two have to be changed together.
 */
const running = () => ({ ...heldBy('safety'), StartTime: day(-12, '08:00'), EndTime: day(18, '18:00') })

// Fields after the spread win, which is how the entry test closes on day -9 while the others stay
// open until day 18.
exams.seed(() => [
  defineExam('class-fire', { ...running(), ExamName: '消防基础阶段测验', ExamOrTest: 1, ExamTimes: 2 }),
  defineExam('class-confined', { ...running(), ExamName: '有限空间作业阶段测验', ExamOrTest: 1 }),
  defineExam('class-entry', {
    ...running(),
    ExamName: '入班摸底测验',
    ExamOrTest: 1,
    EndTime: day(-9, '18:00'),
  }),
  defineExam('class-final', {
    ...running(),
    ExamName: '危险作业安全管理结业考试',
    minutes: 60,
    ExamTimes: 2,
    PassScore: 80,
    // Evaluated per user when asked: undefined lets the user in, and a text says why not. It needs
    // 80 percent progress and a test average of 60, as the draft sets them.
    obstacle(user) {
      const held = classes.get(classId('safety'))
      return meets(user, held, held.requires.ExamRequires) ? undefined : '学习进度或测验成绩未达到要求'
    },
  }),
  defineExam('class-chemicals', {
    ...heldBy('chemicals'),
    ExamName: '危险化学品从业人员结业考试',
    StartTime: day(-20, '08:00'),
    EndTime: day(-15, '18:00'),
  }),
])

// The learner's two attempts at the first stage test differ, which separates the best score from
// the average. The graduates sit the final on day -3, after their study on day -4.
works.seed(() => [
  pastAttempt(account('learner'), examIdOf('class-fire'), { at: day(-8, '15:00'), wrong: 5 }),
  pastAttempt(account('learner'), examIdOf('class-fire'), { at: day(-7, '09:30'), wrong: 1 }),
  pastAttempt(account('learner'), examIdOf('class-chemicals'), { at: day(-16, '10:00'), wrong: 1 }),
  ...graduates().map((user) =>
    pastAttempt(user, examIdOf('class-final'), { at: day(-3, '10:00'), wrong: 1 }),
  ),
])

// Graduation from the safety class also requires an evaluation, so without these rows the two
// would not count as graduates.
assessAnswers.seed(() =>
  graduates().map(({ UserId }) => ({ userId: UserId, ClassId: classId('safety'), answers: ['满意'] })),
)

// The figures in the text repeat the limits set in the draft and in the final exam; changing those
// means changing this wording too.
notices.seed(() => {
  const owner = { ModuleId: CLASS_MODULE, ProjectId: classId('safety') }
  return [
    draftNotice({
      ...owner,
      key: 'class-final',
      title: '结业考试已开放，请合理安排学习时间',
      paragraphs: [
        '各位学员：',
        '学习进度达到 80%、测验平均分达到 60 分后即可参加结业考试。每人有两次机会，80 分合格。',
      ],
      at: day(-2, '09:00'),
      popsUpFor: ['learner2'],
    }),
    draftNotice({
      ...owner,
      key: 'class-opening',
      title: '开班通知',
      paragraphs: [
        '本班共三个阶段，通过阶段测验后才能进入下一阶段。请按时提交课堂作业，有疑问可联系班主任。',
      ],
      at: day(-12, '08:30'),
      popsUpFor: ['learner2'],
    }),
  ]
})
