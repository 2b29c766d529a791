import { ModuleCode } from '@/core'

/** Error reports and collected questions are filed under it, whichever module holds the exam. */
export const EXAM_MODULE = ModuleCode.Examination.Formal.ExaminationFormalExam

export const FACE_CHECK_MODULE = ModuleCode.Resource.Question.ResourceQuestionExam
