import { computed, reactive } from 'vue'
import type { Article } from '@/api/articles'
import type { PropertyRelation } from '@/api/categories'
import { NIL_GUID } from '@/api/records'
import { useSubmit, type IsNew } from '@/components'
import { getMyInfo, navigateBack, saveResourceRelations, t, useKeptForm, useLoad } from '@/core'
import { emitEvent } from '@/platform'
import { contentToSave, plainBody } from './body'
import { ARTICLE_CATEGORIES, getArticleInfoEdit, getArticleList, saveArticle } from './requests'

const LEAVE_AFTER = 1000

/** The form of a new article, or of the given one. What was typed for a new one belongs into the learner's draft. */
export function useArticleForm(article?: Article, isDraft = !article) {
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
  const kept = useKeptForm(form, `article ${isDraft ? NIL_GUID : articleId}`)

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
    return Id
  }

  async function finish(Id: string) {
    articleId = Id
    // The stored category may not have arrived yet, and an empty list could erase it.
    if (!article || form.category.length) await saveResourceRelations(Id, ARTICLE_CATEGORIES, form.category)
    // Not tied to the page: the library must hear of it even if the learner has gone back by then.
    setTimeout(() => emitEvent('refreshArticleList'), LEAVE_AFTER)
  }

  /** The article of a hand-in without an answer, among those that came since. */
  async function findHandedIn(isNew: IsNew) {
    const { List } = await getArticleList(
      { Search: { IsCreated: true, SearchText: form.title } },
      { IsPage: true, PageSize: 10, CurrentPageIndex: 0, SortField1: 'createtime', SortType1: 'desc' },
    )
    const isThis = ({ Title, ArticleId, CreateTime }: Article) =>
      Title === form.title && isNew(ArticleId, CreateTime)
    return List.find(({ Article }) => isThis(Article))?.Article.ArticleId
  }

  async function findSaved(isNew: IsNew, isTemp: boolean) {
    const draftId = (await getArticleInfoEdit({}))?.Article?.ArticleId
    const knownId = articleId === NIL_GUID ? undefined : articleId
    const Id = knownId ?? (isTemp ? draftId : await findHandedIn(isNew))
    if (!Id || (!isTemp && Id === draftId)) return false
    const saved = (await getArticleInfoEdit({ Id }))?.Article
    if (saved?.Title !== form.title || (plainBody(saved.Content) ?? '') !== form.text) return false
    articleId = Id
    // The server fills in an empty description.
    const isFilledIn = !form.description && saved.Remark !== article?.Remark
    const isDescribed = isFilledIn || (saved.Remark ?? '') === form.description
    return isDescribed && (saved.SourceRemark ?? '') === form.source && Id
  }

  const { submit, busy } = useSubmit(save, {
    kept,
    find: findSaved,
    done: finish,
    success: t('global.save.success'),
    failure: t('global.save.fail'),
    delay: LEAVE_AFTER,
    next: () => navigateBack(),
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
