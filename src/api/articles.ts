import type { PropertySelection } from './categories'
import { endpoints, op } from './endpoint'
import type { ListResult } from './records'

export const ARTICLE_UNDER_AUDIT = 2

export interface Article {
  ArticleId: string
  Title: string
  /** The description. */
  Remark?: string | null
  /** A stored rich-text document. */
  Content?: string | null
  SourceRemark?: string | null
  Creator: number
  CreateTime: string
  ReadCount: number
  State: number
  /** Whether the attachments may be downloaded. */
  IsDownload?: number | boolean | null
  /** Only in the list of collected articles. */
  CollectTime?: string
}

interface ShownArticle {
  Article: Article
  Realname: string
  IsCollected: boolean
  CollectedCount: number
}

export interface ArticleListItem extends ShownArticle {
  /** The learner provided it. */
  IsCreated: boolean
}

export interface ArticleAttachment {
  FileId: string
  FileName: string
}

export interface ArticleDetail extends ShownArticle {
  AttachList?: ArticleAttachment[] | null
}

export interface ArticleEditInfo {
  Article: Article
}

export interface ArticleSearch {
  Property?: PropertySelection[]
  IsCollected?: boolean
  IsCreated?: boolean
  SearchText?: string
}

export interface ArticleSave {
  /** The nil id makes a new article. */
  ArticleId: string
  Title: string
  CompanyId: number | null
  SourceRemark: string
  Remark: string
  Content: string
  /** Kept as the learner's draft. */
  IsTemp: boolean
  IsDownload: number | boolean
  FilePathList: null
}

export const articleApi = endpoints('Resource/Article/ArticleStudent/', {
  GetArticleList: op<{ Search: ArticleSearch }, ListResult<ArticleListItem>>(),
  GetArticleInfo: op<{ Id: string }, ArticleDetail | null>(),
  /** Without an id: the learner's draft. */
  GetArticleInfoEdit: op<{ Id?: string }, ArticleEditInfo | null>(),
  SaveArticle: op<ArticleSave, { Id: string }>(),
})
