/*
 * Ties each article path to a lazy import of its page component, and declares the queries of three
 * of them together with an event about the article list.
 */
import type { ArticleAttachment, ArticleEditInfo } from '@/api/articles'
import type { Routes } from '@/core'

declare global {
  interface PageQueries {
    '/pages/article/detail/detail': { articleId: string }
    '/pages/article/edit/edit': { articleInfo?: ArticleEditInfo; isDraft?: boolean }
    /** `FilePath` is the download address. */
    '/pages/article/pdf/preview': { file: ArticleAttachment & { FilePath: string } }
  }
  interface AppEvents {
    /**
     * Raised without data a second after a finished save, by a timer that outlives the form's
     * page.
     */
    refreshArticleList: void
  }
}

export default {
  '/pages/article/index/index': () => import('./pages/LibraryPage.vue'),
  '/pages/article/detail/detail': () => import('./pages/ArticlePage.vue'),
  '/pages/article/edit/edit': () => import('./pages/ArticleEditPage.vue'),
  '/pages/article/pdf/preview': () => import('./pages/PdfPreviewPage.vue'),
} satisfies Routes
