/*
 * Computes the rankings, the position overview and the theory report of a matrix. Holders are the
 * users who have the matrix, trainees those holders who have also submitted work in it; rankings
 * of questions and courses cover trainees, the report all holders. Figures are derived per request
 * from standings, works and simulations, and the small helpers at the top keep empty groups from
 * producing NaN.
 */
import { islandStatisticsReportApi, islandStudyApi as studyApi } from '../../src/api/island'
import { day, listOf, serve } from '../frame'
import { works, type Person } from '../stores'
import { coursesUnder, matrixAt, matrixOf, pointsUnder, questionsUnder, type Matrix } from './model'
import { hasPassed, holdersOf, MODULE, standingIn } from './progress'
import { drillsOf, simulations } from './simulations'
import { templateCells } from './study'

const DUTIES = [
  '一、严格执行工艺纪律、操作规程和交接班制度，对本岗位的安全平稳运行负责。',
  '二、按规定的路线和频次巡回检查，如实记录运行参数，发现异常立即报告并采取措施。',
  '三、负责本岗位设备的启停、切换、润滑与日常维护，及时消除跑冒滴漏。',
  '四、落实动火、有限空间等特殊作业的安全措施，认真履行监护职责。',
  '五、正确使用消防与气防器材，参加应急演练，掌握本岗位的事故处置方法。',
]

const total = (values: number[]) => values.reduce((sum, value) => sum + value, 0)
/**
 * An empty list gives 0 / 1, so 0.
 */
const mean = (values: number[]) => total(values) / (values.length || 1)
/**
 * A whole of 0 is returned as it is, which avoids 0 / 0.
 */
const share = (part: number, whole: number) => whole && part / whole
/**
 * Sorts in descending order, so the highest value leads.
 */
const best = <Row extends object>(rows: Row[], field: keyof Row & string) =>
  listOf(rows, { SortField1: field, SortType1: 'DESC' })

const worksIn = (matrix: Matrix, user: Person) =>
  works.submittedBy(user, { module: MODULE, projectId: matrix.TemplateId })
/**
 * A work that was started but not submitted does not make a trainee.
 */
const traineesOf = (matrix: Matrix) => holdersOf(matrix).filter((user) => worksIn(matrix, user).length)
const simulationsOf = (matrix: Matrix) =>
  simulations.filter(({ templateId }) => templateId === matrix.TemplateId)

const questionRanks = (matrix: Matrix) =>
  traineesOf(matrix).map((user) => {
    const { counts, history } = standingIn(user, matrix)
    const { QuestionNum, QuestionPassNum } = counts(matrix.chapters)
    // Questions without history are dropped here, so they add nothing to the answer totals below.
    const answers = questionsUnder(matrix.chapters).flatMap(({ id }) => history.get(id) ?? [])
    const TotalQuestionCount = total(answers.map(({ answered }) => answered))
    // Counts answers, not questions: one question answered 3 times with 1 mistake and another
    // answered twice without any give 5 answers, 4 correct and a QualityValue of 80. ProcessValue
    // looks only at the latest state of each question, so repeating a right answer does not raise
    // it.
    const TotalCorrectCount = TotalQuestionCount - total(answers.map(({ wrong }) => wrong))
    return {
      UserId: user.UserId,
      ProcessValue: 100 * share(QuestionPassNum, QuestionNum),
      EffectiveCorrectCount: QuestionPassNum,
      EffectiveTotalCount: QuestionNum,
      QualityValue: 100 * share(TotalCorrectCount, TotalQuestionCount),
      TotalCorrectCount,
      TotalQuestionCount,
    }
  })

serve(studyApi.GetQuestionRankInfo, ({ data }) => best(questionRanks(matrixOf(data.Id)), 'ProcessValue'))

serve(studyApi.GetCourseRankInfo, ({ data }) => {
  const matrix = matrixOf(data.Id)
  const rows = traineesOf(matrix).map((user) => {
    const { CourseNum, CoursePassNum } = standingIn(user, matrix).counts(matrix.chapters)
    // A fraction from 0 to 1, unlike ProcessValue, which is a percentage.
    return { UserId: user.UserId, StudyProgress: share(CoursePassNum, CourseNum) }
  })
  return best(rows, 'StudyProgress')
})

// True only for the first matrix, the one that has drills.
serve(studyApi.GetPositionIsContainSim, ({ data }) => drillsOf(matrixAt(data.PositionId)).length > 0)

serve(studyApi.GetSimRankInfo, ({ data }) => {
  // Each row is one simulation, whose score is already the mean of its drills; 3000 seconds become
  // 50 minutes.
  const rows = simulationsOf(matrixAt(data.PositionId)).map(({ userId, score, seconds }) => ({
    UserId: userId,
    AvgScore: score,
    PracticeMinutes: Math.round(seconds / 60),
  }))
  return best(rows, 'AvgScore')
})

serve(studyApi.GetPositionOverview, ({ data }) => {
  const matrix = matrixAt(data.Id)
  // Works and simulations can be mixed because both carry seconds, the only field read from them.
  // Their number is StudyTimes, and their sum divided by 3600 gives StudyTime in hours.
  const sittings = [...holdersOf(matrix).flatMap((user) => worksIn(matrix, user)), ...simulationsOf(matrix)]
  return {
    KnowledgeSum: pointsUnder(matrix.chapters).length,
    CourseSum: coursesUnder(matrix.chapters).length,
    QuestionSum: questionsUnder(matrix.chapters).length,
    SimSum: drillsOf(matrix).length,
    StudyQuestion: mean(questionRanks(matrix).map(({ ProcessValue }) => ProcessValue)),
    StudySimScore: mean(simulationsOf(matrix).map(({ score }) => score)),
    StudyTimes: sittings.length,
    StudyTime: total(sittings.map(({ seconds }) => seconds)) / 3600,
    UseTime: day(-420),
    EquipmentExplain: `本矩阵依据${matrix.EquipmentName}的操作规程与风险清单编制，把${matrix.PositionName}岗位应知应会的内容分解为知识点，并配有课程和题目。逐项学习、练习，即可完成上岗所需的理论准备。`,
    PositionExplain: matrix.PositionName === '班长' ? '' : DUTIES.join('\n'),
  }
})

serve(islandStatisticsReportApi.GetUserTheory, ({ user, data }) => {
  const matrix = matrixAt(data.PositionId)
  const points = pointsUnder(matrix.chapters)
  // Right answers are collected once per holder; doing it inside the question results would
  // rebuild the standing for every question.
  const holders = holdersOf(matrix).map((holder) => ({
    holder,
    right: standingIn(holder, matrix).questions(matrix.chapters, 'AnswerCorrect'),
  }))
  // Turns a condition on a holder into the ids of those who meet it, and so serves both the course
  // and the question results.
  const usersWho = (test: (entry: (typeof holders)[number]) => boolean) =>
    holders.filter(test).map(({ holder }) => holder.UserId)
  // The Knowledge lists pair each point with its links, so a shared course appears once per point.
  // The TrainResults lists name each course or question once, with an empty user list if nobody
  // has passed it.
  return {
    Template: { Cells: templateCells(matrix.chapters) },
    CurrentUser: { UserId: user.UserId, Realname: user.Realname, Username: user.Username },
    Equipment: { EquipmentName: matrix.EquipmentName },
    Position: { PositionName: matrix.PositionName },
    PositionUsers: holders.map(({ holder: { UserId } }) => ({ UserId })),
    TrainedUsers: traineesOf(matrix).map(({ UserId }) => UserId),
    KnowledgeCourses: points.flatMap((point) =>
      coursesUnder([point]).map(({ CourseId }) => ({ KnowledgeId: point.id, CourseId })),
    ),
    KnowledgeQuestions: points.flatMap((point) =>
      questionsUnder([point]).map(({ id }) => ({ KnowledgeId: point.id, QuestionId: id })),
    ),
    CourseTrainResults: coursesUnder(points).map((course) => ({
      CourseId: course.CourseId,
      PassUsers: usersWho(({ holder }) => hasPassed(holder, course)),
    })),
    QuestionTrainResults: questionsUnder(points).map((question) => ({
      QuestionId: question.id,
      CorrectUsers: usersWho(({ right }) => right.includes(question)),
    })),
  }
})
