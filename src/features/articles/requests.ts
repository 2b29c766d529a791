import { articleApi } from '@/api/articles'
import { collectionApi } from '@/api/collection'
import { wrap } from '@/core'

export const ARTICLE_CATEGORIES = 310501

export const getArticleList = wrap(articleApi.GetArticleList)
export const getArticleInfo = wrap(articleApi.GetArticleInfo)
export const getArticleInfoEdit = wrap(articleApi.GetArticleInfoEdit)
export const saveArticle = wrap(articleApi.SaveArticle)

export const addCollection = wrap(collectionApi.AddCollection)
export const deleteCollection = wrap(collectionApi.DeleteCollection)
