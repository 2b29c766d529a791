/*
 * Binds the server calls of the course feature to plain functions, so that pages and composables
 * import them from one place and each call's options are set once. Two differ from the rest:
 * saving the study log sets keepalive, and the points task overview goes through a cache.
 */
import { trainingClassApi } from '@/api/classes'
import { collectionApi } from '@/api/collection'
import {
  courseApi,
  coursewarePracticeApi,
  coursewareStudyApi,
  coursewareUploadApi,
  customerConfigApi,
  gradeApi,
  learningNoteApi,
} from '@/api/courses'
import { studyTaskApi } from '@/api/points'
import { subjectExamApi } from '@/api/topics'
import { wrap, wrapCached } from '@/core'

export const getCourseList = wrap(courseApi.GetList)
export const checkCourseStudy = wrap(courseApi.CheckStudy)

export const getStudyProject = wrap(coursewareStudyApi.GetStudyProject)
/**
 * The logbook wraps this, saveStudyLog and debLocking in a check of the login token; a direct call
 * goes without that check.
 */
export const startStudy = wrap(coursewareStudyApi.StartStudy)
// Any save may be under way when the tab is closed, not only the closing one.
export const saveStudyLog = wrap(coursewareStudyApi.SaveStudyLog, { keepalive: true })
export const debLocking = wrap(coursewareStudyApi.Deblocking)
/**
 * The lesson loader decodes this address before checking it, so that an encoded scheme is seen.
 */
export const getUrlCoursewareAddress = wrap(coursewareUploadApi.GetUrlCoursewareAddress)
export const getCustomerConfig = wrap(customerConfigApi.GetCurrentCustomerConfig)

export const getLearningNotes = wrap(learningNoteApi.GetLearningNotesList)
export const saveLearningNote = wrap(learningNoteApi.SaveLearningNotes)
export const deleteLearningNote = wrap(learningNoteApi.DeleteLearningNotes)
export const getCourseNotes = wrap(learningNoteApi.GetCourseNotes)

export const getEvaluationList = wrap(gradeApi.GetList)
export const getMyEvaluation = wrap(gradeApi.GetMy)
export const saveEvaluation = wrap(gradeApi.SaveRecord)

/**
 * The PracticeId it returns is the workId by which questions, judging and result are then
 * requested.
 */
export const createCoursewarePractice = wrap(coursewarePracticeApi.CreatPractice)
export const getPracticeQuestionCount = wrap(coursewarePracticeApi.GetPracticeQuestionCount)
export const getPracticeRemain = wrap(coursewarePracticeApi.GetPracticeRemain)
export const getQuestionList = wrap(coursewarePracticeApi.GetQuestionList)
export const submitStudy = wrap(coursewarePracticeApi.SubmitStudy)
export const getJudgeState = wrap(coursewarePracticeApi.GetJudgeState)
export const getStudyResult = wrap(coursewarePracticeApi.GetStudyResult)
export const getPracticeSum = wrap(coursewarePracticeApi.GetSum)

/**
 * Only which modules have a points task is read from this, so a cached answer holds back no earned
 * points.
 */
export const getTaskShowInfo = wrapCached(studyTaskApi.GetShowInfo, 1)
export const getTaskIntegralInfo = wrap(studyTaskApi.GetTaskIntegralInfo)
export const getCoursewareRemainIntegral = wrap(studyTaskApi.GetCoursewareRemainIntegral)
export const getCourseExamRemainIntegral = wrap(studyTaskApi.getCourseExamRemainIntegral)

export const isCollection = wrap(collectionApi.IsCollection)

/**
 * Asked by class, it answers with the stages, and the caller picks one by its StageId.
 */
export const getStageContents = wrap(trainingClassApi.GetStageContents)
export const getSubjectExams = wrap(subjectExamApi.GetExams)
