/*
 * Describes each kind of collected thing as a tab: how its list is requested, what sorts it, how
 * an entry is removed and which card draws it. Whoever shows the tabs can treat them alike through
 * `CollectionTab`, handing in the search text, the page and the popups. The tabs keep no state of
 * their own. Their names are translated at the moment a tab is built, which is why they come from
 * functions and not constants.
 */
import { h, type VNode } from 'vue'
import type { QuestionRecord } from '@/api/answering'
import type { ArticleListItem } from '@/api/articles'
import type { QuestionBankEntry } from '@/api/banks'
import type { CollectedQuestionEntry, CollectedQuestionSearch } from '@/api/collection'
import type { CourseSummary } from '@/api/courses'
import type { ListResult, PageInfo } from '@/api/records'
import { deleteCollection, t } from '@/core'
import { CollectedArticleCard, getArticleList } from '@/features/articles'
import { CollectedBankCard, getQuestionBankList, type BankAction } from '@/features/banks'
import { CollectedCourseCard } from '@/features/courses'
import CollectedQuestionCard from './components/CollectedQuestionCard.vue'
import { deleteQuestionCollection, getQuestionCollectionList } from './requests'

/** The page's popups, which its cards may open. */
export interface Popups {
  openBank(action: BankAction): void
  openQuestion(question: QuestionRecord): void
}

export interface CollectionTab<Entry extends object = object> {
  Id: string
  Name: string
  /** Outside a search there is no text. */
  list(searchText: string | undefined, page: PageInfo): Promise<ListResult<Entry>>
  /**
   * The names differ from list to list: the time is `CollectTime` for courses and documents,
   * `CollectionTime` for banks and `CreateTime` for questions.
   */
  sortFields: { time: string; name: string }
  /** Nothing is sent, and nothing returned, for an entry that lacks its id. */
  cancel(entry: Entry): Promise<unknown> | undefined
  /**
   * Only bank and question cards use the popups; the others leave that argument out.
   */
  card(entry: Entry, searchText: string, popups: Popups): VNode
}

/**
 * Returns undefined rather than a promise when there is no id, so a caller can tell that no
 * request was made.
 */
const cancelById = (Id?: string) => (Id ? deleteCollection({ Id }) : undefined)

/**
 * The one tab whose list comes from the caller; the others bring their own request.
 */
export const courseTab = (list: CollectionTab<CourseSummary>['list']): CollectionTab<CourseSummary> => ({
  Id: 'course',
  Name: t('view.personal.collection.course'),
  list,
  sortFields: { time: 'CollectTime', name: 'Name' },
  cancel: (course) => cancelById(course.CourseId),
  card: (course, searchText) => h(CollectedCourseCard, { course, searchText }),
})

export const bankTab = (): CollectionTab<QuestionBankEntry> => ({
  Id: 'questionBank',
  Name: t('view.personal.collection.bank'),
  // `IsCollected` narrows the bank list to what was collected. Outside a search `Name` is
  // undefined.
  list: (Name, page) => getQuestionBankList({ Search: { IsCollected: true, Name } }, page),
  sortFields: { time: 'CollectionTime', name: 'Name' },
  cancel: (entry) => cancelById(entry.QuestionBank.QuestionBankId),
  card: (info, searchText, popups) => h(CollectedBankCard, { info, searchText, onPopup: popups.openBank }),
})

/** `within` narrows it to the questions collected in one project. */
export const questionTab = (within?: CollectedQuestionSearch): CollectionTab<CollectedQuestionEntry> => ({
  Id: 'question',
  Name: t('view.personal.collection.question'),
  // `within` is spread first, so the typed text wins over a `QuestionTitle` in it. Spreading an
  // undefined `within` adds nothing.
  list: (QuestionTitle, page) => getQuestionCollectionList({ Search: { ...within, QuestionTitle } }, page),
  sortFields: { time: 'CreateTime', name: 'Title' },
  // Removing a question takes all three ids, unlike the other kinds, which need one. If any is
  // missing or empty, nothing is sent.
  cancel: ({ ModuleId, ProjectId, QuestionBasicInfo: { QuestionRecordId } }) =>
    ModuleId && ProjectId && QuestionRecordId
      ? deleteQuestionCollection({ ModuleId, ProjectId, QuestionRecordId })
      : undefined,
  // The popup gets the list entry itself as its question, so nothing more is requested here.
  card: (info, searchText, popups) =>
    h(CollectedQuestionCard, { info, searchText, onOpen: () => popups.openQuestion(info) }),
})

export const documentTab = (): CollectionTab<ArticleListItem> => ({
  Id: 'document',
  Name: t('view.personal.collection.document'),
  // The same search text goes under another name in each list: `SearchText` here, `Name` for banks
  // and `QuestionTitle` for questions.
  list: (SearchText, page) => getArticleList({ Search: { IsCollected: true, SearchText } }, page),
  sortFields: { time: 'CollectTime', name: 'Title' },
  cancel: (entry) => cancelById(entry.Article.ArticleId),
  card: (info, searchText) => h(CollectedArticleCard, { info, searchText }),
})
