import { endpoints, op } from './endpoint'

export const subjectApi = endpoints('Subject/SubjectStudent/', {
  GetMySubjectCount: op<void, { TotalCount: number }>(),
})
