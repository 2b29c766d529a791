/*
 * Binds the endpoints for job qualification and for training promises to functions for the pages
 * and tabs. Those that pages read as plain lists go through wrapList, the others through wrap.
 */
import { jobQualificationApi, studentCourseApi } from '@/api/qualification'
import { wrap, wrapList } from '@/core'

export const getJobs = wrapList(jobQualificationApi.GetJobs)
export const getJobState = wrap(jobQualificationApi.GetJobState)
export const getJobAuditResults = wrapList(jobQualificationApi.GetJobAuditResults)
export const getJobWorkLicense = wrap(jobQualificationApi.GetJobWorkLicense)
export const getJobCompliance = wrap(jobQualificationApi.GetJobCompliance)
export const getMatrixCompliance = wrapList(jobQualificationApi.GetMatrixCompliance)
/**
 * The matrix tabs call this and the next one with a query and a page; the course tab adds the
 * chosen states to its query.
 */
export const getMatrixKnowledgeCourses = wrap(jobQualificationApi.GetMatrixKnowledgeCourses)
export const getMatrixKnowledgeQuestions = wrap(jobQualificationApi.GetMatrixKnowledgeQuestions)
export const getJobCertificates = wrapList(jobQualificationApi.GetJobCertificates)
export const getExamCompliance = wrap(jobQualificationApi.GetExamCompliance)
export const getJobExams = wrap(jobQualificationApi.GetJobExams)
export const getCourseStudyPeriods = wrapList(jobQualificationApi.GetCourseStudyPeriods)
export const getCertificateRecords = wrapList(jobQualificationApi.GetCertificateRecords)

export const getCoursesToBePromise = wrapList(studentCourseApi.GetCoursesToBePromise)
export const getPromiseCourse = wrap(studentCourseApi.GetPromiseCourse)
/**
 * The endpoint's method is spelled differently from this export, so a search for one does not find
 * the other.
 */
export const signPromise = wrap(studentCourseApi.SignPrimise)
