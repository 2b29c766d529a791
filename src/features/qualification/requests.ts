import { jobQualificationApi, studentCourseApi } from '@/api/qualification'
import { wrap } from '@/core'

export const getJobs = wrap(jobQualificationApi.GetJobs)
export const getJobState = wrap(jobQualificationApi.GetJobState)
export const getJobAuditResults = wrap(jobQualificationApi.GetJobAuditResults)
export const getJobWorkLicense = wrap(jobQualificationApi.GetJobWorkLicense)
export const getJobCompliance = wrap(jobQualificationApi.GetJobCompliance)
export const getMatrixCompliance = wrap(jobQualificationApi.GetMatrixCompliance)
export const getMatrixKnowledgeCourses = wrap(jobQualificationApi.GetMatrixKnowledgeCourses)
export const getMatrixKnowledgeQuestions = wrap(jobQualificationApi.GetMatrixKnowledgeQuestions)
export const getJobCertificates = wrap(jobQualificationApi.GetJobCertificates)
export const getExamCompliance = wrap(jobQualificationApi.GetExamCompliance)
export const getJobExams = wrap(jobQualificationApi.GetJobExams)
export const getCourseStudyPeriods = wrap(jobQualificationApi.GetCourseStudyPeriods)
export const getCertificateRecords = wrap(jobQualificationApi.GetCertificateRecords)

export const getCoursesToBePromise = wrap(studentCourseApi.GetCoursesToBePromise)
export const getPromiseCourse = wrap(studentCourseApi.GetPromiseCourse)
export const signPromise = wrap(studentCourseApi.SignPrimise)
