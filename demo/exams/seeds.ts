/*
 * Fills the exam table with running, coming and ended exams, and the works with the learner's past
 * attempts at some of them. Dates are counted from today, so the mix stays the same whenever the
 * demo runs. A short key ties the two together: `defineExam` and the attempts derive the same exam
 * id from it.
 */
import { day, idOf } from '../frame'
import { account, CHOICE_TYPES, pickQuestions, works, type Subject } from '../stores'
import { pastAttempt } from './attempts'
import { defineExam, examIdOf, exams } from './exam'

const SAFETY_OFFICE = 100500
const MAINTENANCE = 100400

/**
 * Day offsets from today: `between(-1, 6)` opened yesterday at 08:00 and closes six days from now
 * at 18:00.
 */
const between = (from: number, to: number) => ({ StartTime: day(from, '08:00'), EndTime: day(to, '18:00') })

const about = (subject: Subject, count = 10) =>
  pickQuestions({ subjects: [subject], baseTypes: CHOICE_TYPES, count })

// A draft overrides the defaults of `defineExam` field by field, and its `rules` are merged
// separately, so 'electrical' changes two rules and keeps the others. 'contractors' gives no dates
// and runs from five days ago to nine days ahead. Of the ended exams, 'seasonal' and 'lubrication'
// have no row in `SAT`, which leaves them as the missed ones.
exams.seed(() => [
  defineExam('quarterly', {
    ExamName: '季度安全生产知识考试',
    ...between(-1, 6),
    minutes: 60,
    PassScore: 80,
    CompanyId: SAFETY_OFFICE,
    questions: pickQuestions({ subjects: ['fire', 'operations'], count: 28, seed: 'quarterly' }),
    Remark: '请独立作答。答案会自动保存，意外退出后可在考试时间内继续作答。',
  }),
  defineExam('hot-work', {
    ExamName: '动火作业监护人资格复审',
    ...between(-2, 5),
    minutes: 45,
    ExamTimes: 2,
    PassScore: 90,
    showMode: 'OnlyScore',
    questions: about('operations'),
    MustReadSeconds: 10,
    Remark:
      '1. 开考前、考试中和交卷时均需进行人脸识别。\n2. 离开考试界面 3 次将自动交卷。\n3. 成绩合格者换发监护人资格证。',
    rules: { IsFaceAuth: true, FaceAuthRandomEnable: true, FaceAuthSumbitEnable: true, MoveOutTimes: 3 },
  }),
  defineExam('pumps', {
    ExamName: '机泵操作规程测验',
    ...between(-3, 11),
    ExamOrTest: 1,
    minutes: 15,
    CompanyId: MAINTENANCE,
    questions: about('equipment', 5),
  }),
  defineExam('electrical', {
    ExamName: '电气安全准入考试',
    ...between(-4, 3),
    minutes: 10,
    ExamTimes: 1,
    showMode: 'Secrecy',
    questions: about('electrical'),
    Remark: '本场考试不能提前交卷，离开考试界面 2 次将自动交卷。',
    rules: { AdvanceSubmitEnable: false, MoveOutTimes: 2 },
  }),
  defineExam('chemicals', {
    ExamName: '危险化学品应知应会',
    Reference: '（一线岗位）',
    ...between(-6, 14),
    ExamTimes: 5,
    CompanyId: SAFETY_OFFICE,
    questions: about('chemicals'),
    loop: { LoopCountLimit: 5, LoopTotalTimeLimit: 5400, LoopMinScoreLimit: 40 },
  }),
  defineExam('shift-leader', {
    ExamName: '班组长安全履职能力考试',
    ...between(-7, 20),
    // Gives its reason whoever the user is, so the exam is within its dates and still can't be
    // sat.
    obstacle: () => '需先完成班组长安全培训，暂未达到考试条件',
  }),
  defineExam('simulator', { ExamName: '常减压装置开停工仿真考核', ...between(-8, 12), ExamType: 'SimExam' }),
  defineExam('emergency', { ExamName: '应急处置预案考试', ...between(3, 10), CompanyId: SAFETY_OFFICE }),
  defineExam('annual', { ExamName: '年度岗位技能等级认定', ...between(20, 22), minutes: 90, ExamTimes: 1 }),
  defineExam('contractors', { ExamName: '大检修入场安全考试', minutes: 20, byInvitation: true }),

  defineExam('fire', { ExamName: '消防安全月专项考试', ...between(-20, -10), questions: about('fire', 12) }),
  defineExam('permits', { ExamName: '作业许可管理测验', ...between(-32, -25), ExamOrTest: 1, PassScore: 80 }),
  defineExam('promotion', { ExamName: '内操岗位竞聘笔试', ...between(-41, -40), showMode: 'Secrecy' }),
  defineExam('first-aid', { ExamName: '现场急救知识考试', ...between(-60, -50), showMode: 'OnlyScore' }),
  defineExam('upsets', { ExamName: '装置异常工况仿真考核', ...between(-75, -70), ExamType: 'SimExam' }),

  defineExam('seasonal', {
    ExamName: '季节性安全风险防范考试',
    ...between(-30, -15),
    CompanyId: SAFETY_OFFICE,
  }),
  defineExam('lubrication', {
    ExamName: '设备润滑管理测验',
    ...between(-50, -45),
    ExamOrTest: 1,
    CompanyId: MAINTENANCE,
  }),
])

/**
 * Each day must lie within the exam's dates, and the rows for one exam must not exceed its
 * `ExamTimes`: 'fire' ran from 20 to 10 days ago, and its three rows use up the default three
 * attempts. A key and day may occur once only, because together they make the attempt's id.
 */
const SAT: [key: string, daysAgo: number, wrong: number][] = [
  ['chemicals', 2, 4],
  ['fire', 18, 5],
  ['fire', 15, 2],
  ['fire', 12, 0],
  ['permits', 28, 4],
  ['promotion', 40, 1],
  ['first-aid', 55, 2],
  ['upsets', 72, 3],
]

/** The learner's attempt of that day. */
export const pastAttemptId = (key: string, daysAgo: number) => idOf('exam attempt', key, daysAgo)

works.seed(() =>
  SAT.map(([key, daysAgo, wrong]) => {
    // Derived rather than random, so that other modules can name the same attempt through
    // `pastAttemptId`.
    const id = pastAttemptId(key, daysAgo)
    // 15:20 lies between the 08:00 opening and the 18:00 closing, so an attempt on the last day
    // still fits, as with 'promotion' 40 days ago.
    return pastAttempt(account('learner'), examIdOf(key), { id, at: day(-daysAgo, '15:20'), wrong })
  }),
)
