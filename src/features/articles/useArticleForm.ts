import { computed, reactive } from 'vue'
import type { Article } from '@/api/articles'
import type { PropertyRelation } from '@/api/categories'
import { NIL_GUID } from '@/api/records'
import { useSubmit } from '@/components'
import { getMyInfo, navigateBack, saveResourceRelations, t, useKeptForm, useLoad } from '@/core'
import { emitEvent } from '@/platform'
import { contentToSave, plainBody } from './body'
import { ARTICLE_CATEGORIES, getArticleInfoEdit, getArticleList, saveArticle } from './requests'

const LEAVE_AFTER = 1000

/** The form of a new article, or of the given one. */
export function useArticleForm(article?: Article) {
  const plainText = plainBody(article?.Content)
  const form = reactive({
    title: article?.Title ?? '',
    category: [] as PropertyRelation[],
    source: article?.SourceRemark ?? '',
    description: article?.Remark ?? '',
    text: plainText ?? '',
  })
  const { data: me } = useLoad(() => getMyInfo())
  let articleId = article?.ArticleId ?? NIL_GUID
  const kept = useKeptForm(form, `article ${articleId}`)

  async function save(IsTemp: boolean) {
    const { Id } = await saveArticle({
      ArticleId: articleId,
      Title: form.title,
      CompanyId: me.value?.Info.CompanyId ?? null,
      SourceRemark: form.source,
      Remark: form.description,
      Content: contentToSave(form.text, article?.Content),
      IsTemp,
      IsDownload: article?.IsDownload || 0,
      FilePathList: null,
    })
    articleId = Id
    // The stored category may not have arrived yet, and an empty list could erase it.
    if (!article || form.category.length)
      await saveResourceRelations({ ResourceId: Id, Module: ARTICLE_CATEGORIES, Properties: form.category })
    // Not tied to the page: the library must hear of it even if the learner has gone back by then.
    setTimeout(() => emitEvent('refreshArticleList'), LEAVE_AFTER)
  }

  /** A new article that was saved without an answer. It is the learner's draft, or has been handed in. */
  async function findSaved(): Promise<string | undefined> {
    const draft = await getArticleInfoEdit({})
    if (draft?.Article?.Title === form.title) return draft.Article.ArticleId
    const { List } = await getArticleList(
      { Search: { IsCreated: true, SearchText: form.title } },
      { IsPage: true, PageSize: 10, CurrentPageIndex: 0, SortField1: 'createtime', SortType1: 'desc' },
    )
    const Id = List.find(({ Article }) => Article.Title === form.title)?.Article.ArticleId
    const written = Id ? await getArticleInfoEdit({ Id }) : null
    return written?.Article && plainBody(written.Article.Content) === form.text ? Id : undefined
  }

  const { submit, busy } = useSubmit(save, {
    kept,
    async ask(isTemp) {
      if (articleId === NIL_GUID) articleId = (await findSaved()) ?? NIL_GUID
      // Once it has an id, saving it again makes no second one.
      return articleId !== NIL_GUID && save(isTemp)
    },
    success: t('global.save.success'),
    failure: t('global.save.fail'),
    delay: LEAVE_AFTER,
    leave: navigateBack,
  })

  return {
    form,
    busy,
    hasRichBody: plainText === undefined,
    complete: computed(() => !!form.title && !!form.text && form.category.length > 0),
    saveDraft: () => submit(true),
    submit: () => submit(false),
  }
}
