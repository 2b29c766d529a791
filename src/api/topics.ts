import { endpoints, op } from './endpoint'

export const subjectApi = endpoints('Subject/SubjectStudent/', {
  GetMySubjectCount: op<void, { TotalCount: number }>(),
})

export const subjectExamApi = endpoints('Subject/StudentExam/', {
  GetExams: op<{ Id: string }, { List?: unknown[] }>(),
})
