import { questionTypeApi } from '../src/api/answering'
import { action, idOf, refuse, serve } from './frame'
import { account, CHOICE_TYPES, pickQuestions, questionTypes, works } from './stores'

serve(questionTypeApi.GetQuestionType, ({ data }) => {
  const id = Number(typeof data === 'object' ? data.Id : data)
  return questionTypes.find((type) => type.QuestionTypeId === id) ?? refuse('题型不存在', 'NotFound')
})

serve(questionTypeApi.GetAllCanUsedType, () => ({ List: questionTypes }))

/** Starts a work of any length for the learner, by repeating the pool's choice questions, and gives its id. */
export const startLongWork = action('startLongWork', (length: number) => {
  const pool = pickQuestions({ baseTypes: CHOICE_TYPES })
  const questions = Array.from({ length }, (_, index) => {
    const question = pool[index % pool.length]!
    const id = idOf('long work', index)
    return { ...question, id, QuestionBasicInfo: { ...question.QuestionBasicInfo, QuestionRecordId: id } }
  })
  return works.create(account('learner'), { module: 'Benchmark', projectId: '', title: '长卷', questions }).id
})
