import { fromNow, MINUTE } from '../../demo/frame'
import {
  account,
  CHOICE_TYPES,
  pastWork,
  pickQuestions,
  works,
  wrongAnswerTo,
  type Question,
} from '../../demo/stores'
import { questionsCollectionApi } from '../../src/api/collection'
import { expect, type App, type Demo } from '../harness'

export const GUIDE_SEEN = { 'kv-exam-guide-show': { value: true } }

const JUDGING_MS = 4000
const ANIMATION_MS = 2000

const collator = new Intl.Collator()

export const questionOnScreen = (app: App) => app.front.locator('.kv-question article:not([inert])')

/** As the page orders them: by type as the types first appear, then by id. */
function inShownOrder(questions: Question[]) {
  const types = questions.map(({ Question }) => Question.BaseType)
  const typePlace = ({ Question }: Question) => types.indexOf(Question.BaseType)
  return [...questions].sort((a, b) => typePlace(a) - typePlace(b) || collator.compare(a.id, b.id))
}

/** Answers the newest work's choice questions on the page in front, all right but the first `wrong`. */
export async function answerAll(app: App, wrong = 0) {
  const onScreen = questionOnScreen(app)
  await expect(onScreen).toBeVisible()
  const questions = inShownOrder(works.all().at(-1)!.spec.questions)
  for (const [index, question] of questions.entries()) {
    await expect(onScreen.locator('.number')).toHaveText(`${index + 1}/${questions.length}`)
    const answer = index < wrong ? wrongAnswerTo(question) : question.solution.Answer
    for (const letter of answer.split(';'))
      await onScreen
        .locator('.option > button')
        .nth(letter.charCodeAt(0) - 65)
        .tap()
    if (question.Question.BaseType === 'MultipleChoose') await app.tap('确定')
  }
}

/** Hands in and lets the judging end; the clock must be under control. */
export async function handIn(app: App, judgePage: Parameters<App['expectPage']>[0]) {
  await app.tap('提交')
  await app.tap('确认提交')
  await app.expectPage(judgePage)
  await app.skip(JUDGING_MS)
}

/** Expects a request to carry these fields and no others. */
export function expectFields<Data extends object>(data: Data | undefined, ...fields: (keyof Data)[]) {
  expect(Object.keys(data ?? {}).sort()).toEqual(fields.sort())
  return data!
}

/** From a judge page and back to it: expects what the review files collections and error reports under. */
export async function expectReviewFiled(
  app: App,
  demo: Demo,
  { ProjectId, report, collect }: { ProjectId: string; report: number; collect: number },
) {
  await app.tap('查看答卷')
  await expect
    .poll(() => demo.lastData(questionsCollectionApi.IsCollection))
    .toMatchObject({ ModuleId: collect, ProjectId })
  const AttributeId = demo.lastData(questionsCollectionApi.IsCollection)!.QuestionRecordId
  await app.tap('纠错')
  await app.expectPage('/pages/answer/feedback/feedback', { ModuleId: report, ProjectId, AttributeId })
  await app.back()
  await app.tap('关闭')
  await expect(app.front.getByRole('button', { name: '查看答卷' })).toBeVisible()
}

/** The id of a work of the learner's that was judged a minute ago. */
export function judgedWork(module: string, wrong: number) {
  const questions = pickQuestions({ baseTypes: CHOICE_TYPES, count: 5 })
  const spec = { module, projectId: '', title: '练习', questions }
  return works.add(pastWork(account('learner'), spec, { at: fromNow(-MINUTE), wrong })).id
}

/** A tour step that lets an entrance or a cup play to its end. */
export const played = (app: App) => app.page.waitForTimeout(ANIMATION_MS)
