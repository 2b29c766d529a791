/*
 * Tells a learner how a submitted paper was judged and turns its mistakes into a practice. What is
 * told depends on the exam's show mode: 'Paper' opens the questions and verdicts, other modes at
 * most the score. A practice is a separate work under its own module name, and its submission,
 * judging and result go through `practice` instead of the attempt lookups.
 */
import { theoryExamApi } from '../../src/api/exams'
import { refuse, serve } from '../frame'
import { partsOf, works, type Person } from '../stores'
import { attemptById, examOf } from './attempts'

const PRACTICE = 'ExamWrongPractice'

function disclosedAttempt(user: Person, workId: string) {
  const work = attemptById(user, workId)
  // Both conditions are needed: an attempt still being written stays closed even if its exam shows
  // papers.
  if (!work.submittedAt || examOf(work).showMode !== 'Paper') refuse('答卷暂不公开', 'Forbidden')
  return work
}

/** Never an attempt, whose paper may be secret. */
function practice(user: Person, workId: string) {
  const work = works.ownedBy(user, workId)
  return work.spec.module === PRACTICE ? work : refuse('练习记录不存在', 'NotFound')
}

serve(theoryExamApi.GetJudgeState, ({ user, data }) => {
  const work = attemptById(user, data.WorkId)
  const { ExamId, MaxScore, showMode } = examOf(work)
  const { StateNumber, UserScore, ...progress } = work.judgeResult()
  // With 'OnlyScore' the score is sent without `StateNumber`; with 'Secrecy' both are undefined. A
  // score not yet there passes through `&&` unchanged, and otherwise it is restated on the exam's
  // own `MaxScore`.
  return {
    ...progress,
    ExamId,
    AnswerShowMode: showMode,
    UserScore: showMode === 'Secrecy' ? undefined : UserScore && work.score(MaxScore),
    StateNumber: showMode === 'Paper' ? StateNumber : undefined,
  }
})

serve(theoryExamApi.GetExamQuestionResult, ({ user, data }) => ({
  List: disclosedAttempt(user, data.WorkId).result(),
}))

serve(theoryExamApi.GetWrongQuestionResult, ({ user, data }) => {
  const { spec, verdicts } = disclosedAttempt(user, data.WorkId)
  const missed = verdicts.filter(({ AnswerState }) => AnswerState !== 'Right').map(({ question }) => question)
  // Verdicts are per part, so a question with several parts is asked again whole when one of them
  // was not 'Right'.
  const questions = spec.questions.filter((asked) => partsOf(asked).some((part) => missed.includes(part)))
  const work = works.create(user, {
    module: PRACTICE,
    projectId: spec.projectId,
    title: spec.title,
    questions,
  })
  return { WorkId: work.id, QuestionList: work.paper() }
})

serve(theoryExamApi.SubmintStudy, ({ user, data }) => practice(user, data.WorkId).submit(data.Answers))
serve(theoryExamApi.GetStudyJudge, ({ user, data }) => practice(user, data.WorkId).judgeResult())
serve(theoryExamApi.GetStudyResult, ({ user, data }) => ({ List: practice(user, data.ResultId).result() }))
