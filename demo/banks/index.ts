/*
 * Serves the question banks: lists, statistics, viewing and practice. A practice is a work in the
 * shared works store; CreatPractice makes one and returns its id, and the calls for paper,
 * submission, judging and result then find it again by that id and its owner. Whatever opens the
 * questions of a bank goes through openBank first, which asks for a purchase where there is a
 * price. Past practices and collections are seeded here so that the learner has some history.
 */
import { questionBankApi, type QuestionBank, type QuestionBankEntry } from '../../src/api/banks'
import type { ListResult, PageInfo } from '../../src/api/records'
import { containing, day, idOf, listOf, newId, refuse, seededRandom, serve, timeOf } from '../frame'
import { goodsInfoOf } from '../purchase/orders'
import {
  account,
  CHOICE_TYPES,
  collectedAt,
  collections,
  inCategories,
  isCollected,
  labelResources,
  pastWork,
  withSolution,
  works,
  type Person,
  type Question,
} from '../stores'
import { bankId, banks, type Bank, type BankName } from './catalogue'
import { BANK_MODULE, statisticsOf, traitsOf } from './statistics'

export { bankId, banks, type BankName }

/**
 * A fixed id per bank, so that other demo code can point at a seeded practice.
 */
export const pastPracticeId = (name: BankName) => idOf('bank practice', name)

/**
 * Module and projectId are what traitsOf later finds the answer history by. A work made with other
 * values would not show up in the bank's statistics.
 */
const practiceOf = (bank: Bank, questions: Question[]) => ({
  module: BANK_MODULE,
  projectId: bank.QuestionBankId,
  title: bank.Name,
  questions,
})

function pastPractice(name: BankName, count: number, wrong: number, at: string) {
  const bank = banks.get(bankId(name))
  // Only choice questions are taken, and slice gives fewer than `count` if the bank has fewer.
  const questions = bank.questions.filter(({ Question }) => CHOICE_TYPES.includes(Question.BaseType))
  const spec = { ...practiceOf(bank, questions.slice(0, count)), id: pastPracticeId(name) }
  return pastWork(account('learner'), spec, { at, wrong })
}

works.seed(() => [
  pastPractice('safety', 30, 12, day(-1, '20:10')),
  pastPractice('operations', 10, 2, day(-2, '12:40')),
  pastPractice('electrician', 15, 3, day(-5, '19:25')),
  pastPractice('fire', 8, 0, day(-9, '08:15')),
])

collections.seed(() =>
  (['safety', 'fire', 'equipment'] as const).map((name, index) => ({
    userId: account('learner').UserId,
    id: bankId(name),
    time: day(-1 - index * 4, '10:20'),
  })),
)

labelResources((id) => banks.byId(id)?.categories)

/**
 * Copies the five public fields by name, so questions, categories and views stay behind.
 */
function infoOf({ QuestionBankId, Name, CompanyId, Creator, CreateTime }: Bank): QuestionBank {
  return { QuestionBankId, Name, CompanyId, Creator, CreateTime }
}

/** One page of these banks, as their cards take them. Classes and topics list their banks with it too. */
export function bankList(user: Person, found: Bank[], page?: PageInfo): ListResult<QuestionBankEntry> {
  // Title, View and CollectionTime are added under these names for listOf to work with; the rest
  // of the bank is kept because the cards below still need it.
  const sortable = found.map((bank) => ({
    ...bank,
    Title: bank.Name,
    View: bank.views,
    CollectionTime: collectedAt(user, bank.QuestionBankId),
  }))
  const { List, TotalCount } = listOf(sortable, page)
  return {
    TotalCount,
    List: List.map((bank) => ({
      QuestionBank: infoOf(bank),
      GoodsInfo: goodsInfoOf(user, bank),
      HasCollection: !!bank.CollectionTime,
      CollectionTime: bank.CollectionTime,
      Statistics: statisticsOf(user, bank),
    })),
  }
}

/** A bank that the user may practise on: one that costs nothing, or has been bought. */
function openBank(user: Person, id: string) {
  const bank = banks.get(id)
  const { Price, State } = goodsInfoOf(user, bank)
  // A missing price and a price of 0 both count as free, so 'newcomers' opens without an order
  // although it has an offer.
  return !Price || State === 'Bought' ? bank : refuse('请先购买该题库', 'Forbidden')
}

serve(questionBankApi.GetList, ({ user, data: { Search, CreateTimeRange }, page }) => {
  const found = banks.filter(
    (bank) =>
      inCategories(bank.categories, Search.Property) &&
      containing(Search.Name)(bank.Name) &&
      (!Search.IsCollected || isCollected(user, bank.QuestionBankId)) &&
      (!CreateTimeRange || timeOf(bank.CreateTime) >= timeOf(CreateTimeRange.End)),
  )
  return bankList(user, found, page)
})

// Needs no purchase, as nothing about the questions is sent.
serve(questionBankApi.GetQuestionBankInfo, ({ data }) => infoOf(banks.get(data.Id)))

serve(questionBankApi.GetQuestionStatistics, ({ user, data }) => ({
  List: statisticsOf(user, openBank(user, data.Id)),
}))

serve(questionBankApi.GetViewQuestionList, ({ user, data }) => {
  const bank = openBank(user, data.QuestionBankId)
  // Counted after openBank, so a refused visit does not raise the views.
  bank.views++
  return { List: bank.questions.map(withSolution) }
})

serve(
  questionBankApi.CreatPractice,
  ({ user, data: { QuestionBankId, QuestionType, Difficult, LastState, ...data } }) => {
    const bank = openBank(user, QuestionBankId)
    // The three filters have the same names as the fields of traitsOf, which lets listOf match
    // them directly. Essays are dropped afterwards; choice questions and combos remain.
    const fitting = listOf(traitsOf(user, bank), {}, { QuestionType, Difficult, LastState })
      .List.map(({ question }) => question)
      .filter(({ Question }) => [...CHOICE_TYPES, 'Combo'].includes(Question.BaseType))
    // Shuffling comes before the cut, and a new id as seed varies the choice from one practice to
    // the next. With 12 fitting questions, a Number of 10 takes ten and 20 takes all twelve.
    const questions = seededRandom(newId()).shuffle(fitting).slice(0, Number(data.Number))
    // Refusing here keeps an empty work from being created; a Number of 0 ends up here too.
    if (!questions.length) refuse('没有符合条件的题目')
    return {
      PracticeId: works.create(user, { ...practiceOf(bank, questions), earns: { task: BANK_MODULE } }).id,
    }
  },
)

serve(questionBankApi.GetQuestionList, ({ user, data }) => ({
  List: works.ownedBy(user, data.WorkId).paper(),
}))
serve(questionBankApi.SubmintStudy, ({ user, data }) => works.ownedBy(user, data.WorkId).submit(data.Answers))
serve(questionBankApi.GetJudgeState, ({ user, data }) => works.ownedBy(user, data.WorkId).judgeResult())
// ResultId is the id of the work as well; a practice has no separate result record.
serve(questionBankApi.GetStudyResult, ({ user, data }) => ({
  List: works.ownedBy(user, data.ResultId).result(),
}))
