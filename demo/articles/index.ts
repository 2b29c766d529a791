/*
 * Serves the article library: listing, reading, editing and publishing. An article starts as a
 * draft, goes under audit on its final save and is published when the awaited audit calls back.
 * The table holds one object per article, which the handlers change directly, and show turns such
 * a record into the shape that the app receives.
 */
import { articleApi } from '../../src/api/articles'
import { NIL_GUID } from '../../src/api/records'
import { awaitAudit, containing, dateText, listOf, newId, refuse, serve } from '../frame'
import { collectedAt, collectorCount, inCategories, isCollected, people, type Person } from '../stores'
import { articles, ArticleState, type StoredArticle } from './library'

export { articleId, articles } from './library'

const isOwn = (user: Person, article: StoredArticle) => article.Creator === user.UserId
const draftOf = (user: Person) =>
  articles.find((article) => isOwn(user, article) && article.State === ArticleState.Draft)

/**
 * Drafts are left out even for their creator, who gets them through GetArticleInfoEdit instead; an
 * article under audit is visible to its creator only.
 */
const isListed = (user: Person, article: StoredArticle) =>
  article.State === ArticleState.Published ||
  (article.State === ArticleState.UnderAudit && isOwn(user, article))

function ownArticle(user: Person, id: string) {
  const article = articles.get(id)
  return isOwn(user, article) ? article : refuse('只能编辑自己提供的资料', 'Forbidden')
}

function show(user: Person, stored: StoredArticle) {
  // Categories and attachments are taken out here, and whatever else the record holds goes out as
  // Article.
  const { categories, attachments, ...Article } = stored
  return {
    Article,
    AttachList: attachments,
    Realname: people.get(Article.Creator).Realname,
    IsCreated: isOwn(user, stored),
    IsCollected: isCollected(user, Article.ArticleId),
    CollectedCount: collectorCount(Article.ArticleId),
  }
}

const startArticle = (user: Person) =>
  articles.add({
    ArticleId: newId(),
    Title: '',
    Creator: user.UserId,
    CreateTime: dateText(),
    ReadCount: 0,
    State: ArticleState.Draft,
    categories: [],
    attachments: [],
  })

/**
 * Joins the texts of the blocks' direct children and cuts at 100 characters. A child without text,
 * such as a picture, adds nothing, because join writes undefined as an empty string.
 */
function excerpt(content: string) {
  const blocks = JSON.parse(content) as { children: { text?: string }[] }[]
  return blocks
    .flatMap(({ children }) => children.map(({ text }) => text))
    .join('')
    .slice(0, 100)
}

serve(articleApi.GetArticleList, ({ user, data: { Search }, page }) => {
  // CollectTime is worked out for this user on a copy, so the stored article never carries it.
  const found = articles
    .filter((article) => isListed(user, article) && inCategories(article.categories, Search.Property))
    .map((article) => ({ ...article, CollectTime: collectedAt(user, article.ArticleId) }))
  // A null sets no condition, while Boolean keeps the articles that have a CollectTime.
  const { List, TotalCount } = listOf(found, page, {
    Title: containing(Search.SearchText),
    Creator: Search.IsCreated ? user.UserId : null,
    CollectTime: Search.IsCollected ? Boolean : null,
  })
  return { List: List.map((article) => show(user, article)), TotalCount }
})

serve(articleApi.GetArticleInfo, ({ user, data }) => {
  const article = articles.get(data.Id)
  if (!isListed(user, article)) refuse('资料尚未发布')
  article.ReadCount++
  return show(user, article)
})

serve(articleApi.GetArticleInfoEdit, ({ user, data }) => {
  // Without an id the user's draft is resumed; null tells the app that there is none.
  const article = data.Id ? ownArticle(user, data.Id) : draftOf(user)
  return article ? { Article: show(user, article).Article } : null
})

serve(articleApi.SaveArticle, ({ user, data }) => {
  const { ArticleId, Title, SourceRemark, Remark, Content, IsDownload, IsTemp } = data
  if (!IsTemp && !Title) refuse('标题不能为空')
  // The nil id stands for an article not saved before. A temporary save then continues the user's
  // draft if there is one, and a final save starts a new article.
  const article =
    ArticleId === NIL_GUID ? (IsTemp && draftOf(user)) || startArticle(user) : ownArticle(user, ArticleId)
  Object.assign(article, { Title, SourceRemark, Remark, Content, IsDownload })
  if (!IsTemp) {
    // Only an empty summary is filled in; one that the user wrote stays.
    article.Remark ||= excerpt(Content)
    article.State = ArticleState.UnderAudit
    awaitAudit(() => (article.State = ArticleState.Published))
  }
  return { Id: article.ArticleId }
})
