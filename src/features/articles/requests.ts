/*
 * Passes the article API's methods through `wrap` and holds the category number that saving an
 * article's relations needs.
 */
import { articleApi } from '@/api/articles'
import { wrap } from '@/core'

export const ARTICLE_CATEGORIES = 310501

export const getArticleList = wrap(articleApi.GetArticleList)
export const getArticleInfo = wrap(articleApi.GetArticleInfo)
export const getArticleInfoEdit = wrap(articleApi.GetArticleInfoEdit)
export const saveArticle = wrap(articleApi.SaveArticle)
