/*
 * Looks up question types for the app and builds papers of a chosen length for other demo code.
 */
import { questionTypeApi } from '../src/api/answering'
import { idOf, refuse, serve } from './frame'
import { CHOICE_TYPES, pickQuestions, questionTypes } from './stores'

serve(questionTypeApi.GetQuestionType, ({ data }) => {
  // The id comes bare or inside an object: '3' and { Id: 3 } both find type 3.
  const id = Number(typeof data === 'object' ? data.Id : data)
  return questionTypes.find((type) => type.QuestionTypeId === id) ?? refuse('题型不存在', 'NotFound')
})

serve(questionTypeApi.GetAllCanUsedType, () => ({ List: questionTypes }))

/** Any number of questions, by repeating the pool's choice questions. */
export function longPaper(length: number) {
  const pool = pickQuestions({ baseTypes: CHOICE_TYPES })
  return Array.from({ length }, (_, index) => {
    const question = pool[index % pool.length]!
    // Repeats need ids of their own: in a pool of 5, index 7 copies question 2 under a new id.
    const id = idOf('long work', index)
    return { ...question, id, QuestionBasicInfo: { ...question.QuestionBasicInfo, QuestionRecordId: id } }
  })
}
