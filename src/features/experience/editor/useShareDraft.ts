import { computed, reactive } from 'vue'
import type { PropertyRelation } from '@/api/categories'
import {
  SHARE_CATEGORIES,
  ExperienceState,
  type ExperienceDraft,
  type ExperienceInfo,
} from '@/api/experience'
import type { IsNew } from '@/components'
import { getMyInfo, saveResourceRelations, useKeptForm, useLoad } from '@/core'
import { emitEvent } from '@/platform'
import { rememberSave } from '../lastSave'
import { getExperienceInfos, getExperienceInfosList, PAGE_SIZE, saveShare, sortedBy } from '../requests'
import { contentsToSave, draftOf, draftsOf, hasText, isSaved } from './draft'

/** A new share, or the one with this id. */
export function useShareDraft(id?: string) {
  /** Never kept with the form, into which the next share may be written. */
  let savedId = id
  const form = reactive({
    info: {
      Title: '',
      CoverId: '',
      State: ExperienceState.Unpublished,
      AuthorId: 0,
      CompanyId: 0,
    } as ExperienceDraft,
    paragraphs: [draftOf()],
    category: [] as PropertyRelation[],
  })
  const kept = useKeptForm(form)

  const {
    data: stored,
    loading,
    failed,
    reload,
  } = useLoad(() => getExperienceInfos({ ExperienceId: id ?? '' }), {
    immediate: !!id,
    onData({ Info, Contents }) {
      const paragraphs = Contents?.length ? draftsOf(Contents) : form.paragraphs
      kept.fill({ info: { ...form.info, ...Info, Title: Info?.Title ?? '' }, paragraphs })
    },
  })

  async function finish(Id: string, State: number) {
    savedId = Id
    // The stored category may not have arrived yet, and an empty list could erase it.
    if (!id || form.category.length) await saveResourceRelations(Id, SHARE_CATEGORIES, form.category)
    rememberSave(State)
    emitEvent('shareSaved', Id)
  }

  const { data: me } = useLoad(() => getMyInfo(), { immediate: !id })

  async function signature() {
    const { Info } = await getMyInfo()
    return { AuthorId: Info.UserId, CompanyId: Info.CompanyId }
  }

  /** The pictures must be on the file server by now. */
  async function save(State: number) {
    const Info = { ...form.info, ...(!id && (await signature())), ExperienceId: savedId, State }
    return (await saveShare({ Info, Contents: contentsToSave(form.paragraphs) })).Id
  }

  /** After a save without an answer. Saved again, the share could be there twice, even with its id. */
  async function findSaved(isNew: IsNew, State: number) {
    const { AuthorId: Author } = await signature()
    const { List } = await getExperienceInfosList(
      { Author, SearchText: form.info.Title, Property: [], State: ExperienceState.All },
      {
        IsPage: true,
        PageSize: PAGE_SIZE,
        CurrentPageIndex: 0,
        ...sortedBy({ field: 'CreateTime', direction: 'DESC' }),
      },
    )
    // An edit may have given it another id.
    const isThis = ({ Title, ExperienceId, CreateTime }: ExperienceInfo) =>
      Title === form.info.Title && (ExperienceId === savedId || isNew(ExperienceId, CreateTime))
    const Id = List.find(isThis)?.ExperienceId
    if (!Id) return false
    const saved = await getExperienceInfos({ ExperienceId: Id })
    if (!hasText(form.paragraphs, saved)) return false
    savedId = Id
    return isSaved(form.info, State, saved) && Id
  }

  // Saving a share that could not be loaded would wipe it.
  const editable = computed(() => !id || !!stored.value?.Info)

  const authorId = computed(() => me.value?.Info.UserId ?? form.info.AuthorId)

  return { form, kept, authorId, loading, failed, reload, editable, save, findSaved, finish }
}
