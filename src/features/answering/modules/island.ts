/*
 * Fills the entry of the island module by binding each generic request to one of two APIs, student
 * questions or wrong questions. The arrow parameters are named after the request's fields, so that
 * the shorthand sends them: the pages' project id goes out as TemplateId.
 */
import { islandStudentQuestionApi as questions, islandWrongQuestionApi as wrongBook } from '@/api/island'
import { ModuleCode, wrap } from '@/core'
import type { AnswerModule } from './answerModule'

const collectionModuleId = ModuleCode.Island.Resource.IslandResourceQuestion

export const island: AnswerModule = {
  practice: {
    title: '题目练习',
    getList: (WorkId) => wrap(questions.GetAnswerQuestions)({ WorkId }),
    submit: (TemplateId, submission) => wrap(questions.SubmitPratice)({ TemplateId, ...submission }),
  },
  judge: {
    getState: (WorkId) => wrap(questions.GetJudgeState)({ WorkId }),
    showItem: ['right', 'wrong', 'time'],
  },
  result: {
    title: '查看答卷',
    getList: (WorkId) => wrap(questions.GetStudyResult)({ WorkId }),
    collectionModuleId,
  },
  view: {
    getList: (TemplateId, NodeId) => wrap(questions.GetReviewQuestions)({ TemplateId, NodeId }),
    collectionModuleId,
  },
  wrong: {
    // The page's second id is a NodeId when viewing but a CellId here.
    getList: (TemplateId, CellId) => wrap(wrongBook.GetQuestions)({ TemplateId, CellId }),
    remove: (TemplateId, { QuestionRecordId, QuestionId }) =>
      wrap(wrongBook.RemoveWrongQuestion)({ TemplateId, QuestionRecordId, QuestionId, IsRemove: true }),
  },
}
