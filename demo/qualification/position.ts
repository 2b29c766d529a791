/*
 * Answers the requests about a job qualification: its state, audit decisions and licence, and how
 * far the user meets its demands. Handlers that take a job id pass it through jobOf first, so an
 * unknown job is refused before anything is computed. States and decisions are fixed, while
 * progress is worked out at each request from matrices, certificates and exams; nothing is stored
 * here.
 */
import { jobQualificationApi as api, JobState, type JobAuditResult } from '../../src/api/qualification'
import { courseSummary } from '../courses'
import { containing, day, listOf, refuse, serve } from '../frame'
import { courseStateOf, hasPassed, pointsUnder, standingIn, type Matrix } from '../island'
import { colleagues, type Person } from '../stores'
import { certificatesFor, isValid } from './certificates'
import { examsOf, isReached } from './exams'
import { coursesIn, jobOf, jobsOf, matricesIn, type Job } from './jobs'

/**
 * The place in this list matters: the first manager approves and also signs the licence, the
 * second refuses.
 */
const managers = () => colleagues().slice(0, 3)
/**
 * Shared by the approving decision and the licence, so that the licence takes effect at the moment
 * of approval.
 */
const approvalTime = () => day(-35, '16:20')
const matrixName = ({ EquipmentName, PositionName }: Matrix) => `${EquipmentName}${PositionName}矩阵`
/**
 * With nothing set the rate is 100, which avoids a division by zero and counts an empty matrix as
 * done. Otherwise it is rounded: 2 of 3 gives 67.
 */
const rate = (met: number, set: number) => (set ? Math.round((100 * met) / set) : 100)

/**
 * Gives a row for each point in each matrix, so a point that two matrices share has two rows, told
 * apart by MatrixId.
 */
const knowledgePoints = (user: Person, job: Job) =>
  matricesIn(user, job).flatMap((matrix) => {
    // Fetched once for each matrix and then asked about a single point at a time.
    const standing = standingIn(user, matrix)
    return pointsUnder(matrix.chapters).map((point) => ({
      KnowledgeName: point.name,
      TotalQuestionCount: standing.questions([point], 'All').length,
      CorrectQuestionCount: standing.questions([point], 'AnswerCorrect').length,
      MatrixName: matrixName(matrix),
      PositionName: matrix.PositionName,
      MatrixId: matrix.TemplateId,
      PositionId: matrix.PositionId,
      NodeId: point.id,
    }))
  })

serve(api.GetJobs, ({ user }) => jobsOf(user).map(({ JobId, JobName }) => ({ JobId, JobName })))

serve(api.GetJobState, ({ user, data }) => {
  const { state } = jobOf(user, data)
  return {
    JobState: state,
    Auditors: state === JobState.InAudit ? managers().map(({ UserId }) => UserId) : [],
  }
})

serve(api.GetJobAuditResults, ({ user, data }) => {
  // The first argument is a place among the managers. An AuditState of 1 goes with the approval
  // and 2 with the refusal.
  const decision = (
    manager: number,
    AuditState: number,
    CreateTime: string,
    AuditContent: string,
  ): JobAuditResult => ({
    Creator: managers()[manager]!.UserId,
    AuditState,
    CreateTime,
    AuditContent,
  })
  const { state } = jobOf(user, data)
  const refusal = decision(1, 2, day(-52, '09:45'), '现场应急处置步骤不熟练，请跟班练习两周后重新申请。')
  // An approved job was refused first, 52 days ago, and approved 35 days ago; the later decision
  // leads. States other than these two have no decisions.
  if (state === JobState.Approved)
    return [decision(0, 1, approvalTime(), '理论与实操均已达标，同意独立上岗。'), refusal]
  return state === JobState.NotApproved ? [refusal] : []
})

serve(api.GetJobWorkLicense, ({ user, data }) => {
  const { state, JobName } = jobOf(user, data)
  // Must come before the licence is built, as the refusal ends the request.
  if (state !== JobState.Approved) refuse('资质审核尚未通过')
  return {
    UserPhoto: user.Photo || user.Portrait,
    Realname: user.Realname,
    EmployeeNo: `CJ${user.UserId}`,
    CompanyId: user.CompanyId,
    PositionName: user.position,
    LicenseNo: `SG-0417-${user.UserId}`,
    JobName,
    EffectiveDate: approvalTime(),
    ApproverName: managers()[0]!.Realname,
  }
})

serve(api.GetJobCompliance, ({ user, data }) => {
  const job = jobOf(user, data)
  const courses = coursesIn(user, [job])
  // The question totals are sums over these rows, so a question that comes under two points counts
  // once for each.
  const points = knowledgePoints(user, job)
  const certificates = certificatesFor(job)
  return {
    FinishedCourseCount: courses.filter((course) => hasPassed(user, course)).length,
    TotalCourseCount: courses.length,
    FinishedQuestionCount: points.reduce((sum, point) => sum + point.CorrectQuestionCount, 0),
    TotalQuestionCount: points.reduce((sum, point) => sum + point.TotalQuestionCount, 0),
    FinishedCertificateCount: certificates.filter(isValid).length,
    TotalCertificateCount: certificates.length,
    FinishedExamCount: examsOf(job).filter((exam) => isReached(user, job, exam)).length,
    TotalExamCount: examsOf(job).length,
  }
})

// Sends the progress reached beside the progress required and leaves the comparison to the caller.
serve(api.GetMatrixCompliance, ({ user, data }) => {
  const job = jobOf(user, data)
  return matricesIn(user, job).map((matrix) => {
    const { CourseNum, CoursePassNum, QuestionNum, QuestionPassNum } = standingIn(user, matrix).overview()
    return {
      MatrixName: matrixName(matrix),
      UserCourseProgress: rate(CoursePassNum, CourseNum),
      RequireCourseProgress: job.courses,
      UserQuestionProgress: rate(QuestionPassNum, QuestionNum),
      RequireQuestionProgress: job.questions,
    }
  })
})

serve(api.GetMatrixKnowledgeCourses, ({ user, data, page }) => {
  // The summary is spread first, so the fields named after it win. CourseName and StudyState must
  // be there for the filters below.
  const courses = coursesIn(user, [jobOf(user, data.JobId)]).map((course) => ({
    ...courseSummary(user, course),
    CourseName: course.Name,
    CreateTime: course.CreateTime,
    StudyState: courseStateOf(user, course),
  }))
  return listOf(courses, page, {
    CourseName: containing(data.SearchText),
    // An empty list of states means no filter, not an empty result.
    StudyState: (state) => !data.States.length || data.States.includes(state),
  })
})

serve(api.GetMatrixKnowledgeQuestions, ({ user, data, page }) =>
  listOf(knowledgePoints(user, jobOf(user, data.JobId)), page, {
    KnowledgeName: containing(data.SearchText),
  }),
)
