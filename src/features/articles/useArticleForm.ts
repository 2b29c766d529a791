import { computed, reactive } from 'vue'
import type { Article } from '@/api/articles'
import type { PropertyRelation } from '@/api/categories'
import { NIL_GUID } from '@/api/records'
import { useSubmit } from '@/components'
import { getMyInfo, navigateBack, saveResourceRelations, t, useLoad } from '@/core'
import { emitEvent } from '@/platform'
import { contentToSave, plainBody } from './body'
import { ARTICLE_CATEGORIES, saveArticle } from './requests'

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

  const { submit } = useSubmit(save, {
    success: t('global.save.success'),
    failure: t('global.save.fail'),
    delay: LEAVE_AFTER,
    leave: navigateBack,
  })

  return {
    form,
    hasRichBody: plainText === undefined,
    complete: computed(() => !!form.title && !!form.text && form.category.length > 0),
    saveDraft: () => submit(true),
    submit: () => submit(false),
  }
}
