/*
 * Ties each search tab to the request that finds its hits and the card that draws one. A caller
 * picks a kind by its tab, passes the text and a page to `fetch`, and hands each record in the
 * result to `card`. Kinds with a sortField are fetched page by page, with sortOf giving the order;
 * the others bring everything at once.
 */
import { h, type VNode } from 'vue'
import { SurveyState } from '@/api/questionnaires'
import type { ListResult, PageInfo } from '@/api/records'
import { ExperienceCard, type RowLayout } from '@/components'
import type { IndexSearchTabType } from '@/core'
import { ArticleCard, getArticleList } from '@/features/articles'
import { getQuestionBankList } from '@/features/banks'
import { ClassCard, searchClasses } from '@/features/classes'
import { CourseListItem, getCourseList } from '@/features/courses'
import { ExamCard, getUserExamList } from '@/features/exams'
import { getExperienceInfosList } from '@/features/experience'
import { findMatrices, MatrixCard } from '@/features/island'
import { getSurveyList, QuestionnaireCard } from '@/features/questionnaires'
import { getMySubjects, TopicCard } from '@/features/topics'
import BankHit from './BankHit.vue'

/**
 * `fetch` and `card` are written as methods on purpose of typing: method parameters are compared
 * loosely, so a kind of a specific Item still fits the general SearchKind. As function properties
 * they would be rejected under strict function types.
 */
export interface SearchKind<Item extends object = object> {
  fetch(text: string, page: PageInfo): Promise<ListResult<Item>>
  /** `refresh` asks for the hits again, after the card has changed its record. */
  card(item: Item, searchText: string, refresh: () => unknown): VNode
  /** The field that the hits are sorted by, latest first. Without it `fetch` brings them all at once. */
  sortField?: string
  /** Cards unless given. */
  layout?: RowLayout
}

/** Checks that a kind's card takes what its request gives. */
const kind = <Item extends object>(row: SearchKind<Item>): SearchKind => row

/** The settings give the tabs their order, names and modules. */
export const searchKinds: Partial<Record<IndexSearchTabType, SearchKind>> = {
  Course: kind({
    // Courses are searched by Name within Search, a shape that question banks share.
    fetch: (Name, page) => getCourseList({ Search: { Name } }, page),
    card: (course, searchText) => h(CourseListItem, { course, searchText }),
    sortField: 'CreateTime',
    layout: 'plain',
  }),
  QuestionBank: kind({
    fetch: (Name, page) => getQuestionBankList({ Search: { Name } }, page),
    card: (info, searchText) => h(BankHit, { info, searchText }),
    sortField: 'CreateTime',
  }),
  Special: kind({
    // Here the text stands at the top level of the query, not within Search.
    fetch: (SearchText, page) => getMySubjects({ SearchText }, page),
    card: (info, searchText) => h(TopicCard, { info, searchText }),
    sortField: 'BeginTime',
  }),
  TrainingClass: kind({
    fetch: searchClasses,
    // The one card that gets the refresh callback; through `h`, onRefresh becomes the listener for
    // a `refresh` event.
    card: (info, searchText, onRefresh) => h(ClassCard, { info, searchText, onRefresh }),
  }),
  Matrix: kind({
    fetch: findMatrices,
    card: (matrix, searchText) => h(MatrixCard, { matrix, searchText }),
  }),
  Exam: kind({
    // Leaves out the page argument and asks with IsPage false, so the order by StartTime has to be
    // set here, not through sortOf. The random `rand` makes the parameters differ from one search
    // to the next.
    fetch: (ExamName) =>
      getUserExamList(
        { ExamName, rand: Math.random() },
        { IsPage: false, PageSize: 12, CurrentPageIndex: 0, SortField1: 'StartTime', SortType1: 'DESC' },
      ),
    card: (info, searchText) => h(ExamCard, { info, searchText }),
  }),
  Questionnaire: kind({
    // Only surveys under way are searched.
    fetch: (SearchText, page) => getSurveyList({ AnswerState: SurveyState.Underway, SearchText }, page),
    card: (info, searchText) => h(QuestionnaireCard, { info, searchText }),
    sortField: 'BeginTime',
  }),
  Article: kind({
    // Articles nest the text in Search like courses, but under SearchText, not Name.
    fetch: (SearchText, page) => getArticleList({ Search: { SearchText } }, page),
    card: (info, searchText) => h(ArticleCard, { info, searchText }),
    sortField: 'CreateTime',
  }),
  Experience: kind({
    fetch: (SearchText, page) => getExperienceInfosList({ SearchText, State: 1 }, page),
    card: (info, searchText) => h(ExperienceCard, { info, searchText }),
    sortField: 'PublishTime',
    layout: 'plain',
  }),
}

/**
 * A kind without a sortField gets an undefined SortField1, though SortType1 is still set.
 */
export const sortOf = ({ sortField }: SearchKind): PageInfo => ({ SortField1: sortField, SortType1: 'DESC' })
