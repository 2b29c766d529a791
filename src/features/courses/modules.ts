import { ModuleCode } from '@/core'

/** With `CLASS_MODULE`, the three kinds of study that the study page tells apart. */
export const COURSE_STUDY = ModuleCode.Resource.Course.ResourceCourseStudy
export const TOPIC_STUDY = ModuleCode.Train.Subject.TrainSubjectFormal

/** The module whose categories classify the courses. */
export const COURSE_CATEGORIES = ModuleCode.Resource.Course.ResourceCourseManage

/** The `Company` of every course list. */
export const ANY_COMPANY = 100000
