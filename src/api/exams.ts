import { endpoints, op } from './endpoint'

export const theoryExamApi = endpoints('Examination/TheoryExamStudent/', {
  /** How many exams wait to be taken. */
  GetUserExamCount: op<void, number>(),
})
