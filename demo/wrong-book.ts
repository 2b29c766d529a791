/*
 * Derives a user's wrong questions from the answer history and serves them as a list, as counts by
 * source and for deletion. The one thing stored is which mistakes were deleted; the rest is worked
 * out anew for each request. Every handler goes through the same derivation, so a deleted mistake
 * disappears from the list and the counts together.
 */
import { wrongBookApi } from '../src/api/wrong-book'
import { containing, listOf, refuse, rows, serve } from './frame'
import { answerHistory, withSolution, type Person } from './stores'

/** The sources, each with the modules whose works count under it. */
const SOURCES = [
  { MoudleId: 310101, MoudleName: '题库练习', modules: /Questionbank/ },
  { MoudleId: 340101, MoudleName: '理论考试', modules: /^Exam/ },
  { MoudleId: 310302, MoudleName: '课程学习', modules: /Course/ },
  { MoudleId: 360302, MoudleName: '知识岛', modules: /^Island/ },
  { MoudleId: 320101, MoudleName: '培训班', modules: /^Train/ },
]
/**
 * Takes the modules that match no pattern above, such as PracticeWeekPractice. It has to be
 * appended wherever all sources are counted.
 */
const OTHER_SOURCE = { MoudleId: 330101, MoudleName: '日常练习' }

/** Mistakes that were deleted. A new mistake brings the question back. */
const deleted = rows<{ workId: string; questionId: string }>()

function mistakesOf(user: Person) {
  return [...answerHistory(user).values()].flatMap(({ question, answered, wrong, lastWrong }) => {
    if (!lastWrong) return []
    const { work, time } = lastWrong
    // The deletion names the work as well as the question. A later mistake comes from another
    // work, so the pair no longer matches and the question is listed again.
    if (deleted.find(({ workId, questionId }) => workId === work.id && questionId === question.id)) return []
    const source = SOURCES.find(({ modules }) => modules.test(work.spec.module)) ?? OTHER_SOURCE
    return { question, answered, wrong, work, time, source }
  })
}

const mistakeOf = (user: Person, id: string) =>
  mistakesOf(user).find(({ question }) => question.id === id) ?? refuse('错题不存在', 'NotFound')

serve(wrongBookApi.GetMyWrong, ({ user, data: { ModuleIds, Search }, page }) => {
  const entries = mistakesOf(user)
    .filter(({ source }) => !ModuleIds.length || ModuleIds.includes(source.MoudleId))
    .map(({ question, answered, wrong, time, source }) => ({
      QuestionRecordId: question.id,
      Title: question.Question.Title,
      ModuleName: source.MoudleName,
      NumberOf: wrong,
      WrongRate: Math.round((100 * wrong) / answered),
      CreateTime: time,
      QuestionList: [withSolution(question)],
    }))
  // The rate is still a number while the list is cut to the page, and gets its percent sign
  // afterwards: 1 wrong of 3 answers is 33, then "33%". An empty ModuleIds lets every source
  // through.
  const { List, TotalCount } = listOf(entries, page, { Title: containing(Search.QuestionTitle) })
  return {
    List: List.map(({ NumberOf, ...entry }) => ({
      ...entry,
      WrongNum: NumberOf,
      WrongRate: `${entry.WrongRate}%`,
    })),
    TotalCount,
  }
})

serve(wrongBookApi.GetWrongMoudleNum, ({ user }) => {
  const mistakes = mistakesOf(user)
  const counts = [...SOURCES, OTHER_SOURCE].map(({ MoudleId, MoudleName }) => ({
    MoudleId,
    MoudleName,
    WrongNum: mistakes.filter(({ source }) => source.MoudleId === MoudleId).length,
  }))
  return { List: counts.filter(({ WrongNum }) => WrongNum) }
})

// The lookup matters for its refusal when the question is not among the mistakes; void drops the
// entry it finds.
serve(wrongBookApi.StartAnswer, ({ user, data }) => void mistakeOf(user, data.QuestionRecordId))

serve(wrongBookApi.Delete, ({ user, data }) => {
  deleted.add({ workId: mistakeOf(user, data.Id).work.id, questionId: data.Id })
})
