import { ModuleCode } from '@/core'

/** The three kinds of study that the study page tells apart. */
export const COURSE_STUDY = ModuleCode.Resource.Course.ResourceCourseStudy
export const TOPIC_STUDY = ModuleCode.Train.Subject.TrainSubjectFormal
export const CLASS_STUDY = ModuleCode.Train.Class.TrainClassFormal

/** The module whose categories classify the courses. */
export const COURSE_CATEGORIES = ModuleCode.Resource.Course.ResourceCourseManage

/** The `Company` of every course list. */
export const ANY_COMPANY = 100000
