import './lists'
import './results'
import './sitting'

export { attemptsOf, pastAttempt } from './attempts'
export { defineExam, examIdOf, exams, type Exam } from './exam'
export { bestScore, examItem, examScores, hasPassed, historyItem, weekMaxScore } from './records'
export { pastAttemptId } from './seeds'
