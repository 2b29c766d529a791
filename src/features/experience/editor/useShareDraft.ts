import { computed, reactive, ref } from 'vue'
import type { PropertyRelation } from '@/api/categories'
import { SHARE_CATEGORIES, ExperienceState, type ExperienceDraft } from '@/api/experience'
import { getMyInfo, saveResourceRelations, useLoad } from '@/core'
import { emitEvent } from '@/platform'
import { rememberSave } from '../lastSave'
import { getExperienceInfos, saveShare } from '../requests'
import { contentsToSave, draftOf, draftsOf } from './draft'

/** A new share, or the one with this id. */
export function useShareDraft(id?: string) {
  const info = reactive<ExperienceDraft>({
    Title: '',
    CoverId: '',
    State: ExperienceState.Unpublished,
    AuthorId: 0,
    CompanyId: 0,
  })
  const paragraphs = ref([draftOf()])
  const category = ref<PropertyRelation[]>([])

  async function signAsAuthor() {
    const { Info } = await getMyInfo()
    Object.assign(info, { AuthorId: Info.UserId, CompanyId: Info.CompanyId })
  }
  useLoad(signAsAuthor, { immediate: !id })

  const {
    data: stored,
    loading,
    failed,
    reload,
  } = useLoad(() => getExperienceInfos({ ExperienceId: id ?? '' }), {
    immediate: !!id,
    onData({ Info, Contents }) {
      Object.assign(info, Info)
      if (Contents?.length) paragraphs.value = draftsOf(Contents)
    },
  })

  /** The pictures must be on the file server by now. */
  async function save(State: number) {
    if (!id && !info.AuthorId) await signAsAuthor()
    const { Id } = await saveShare({ Info: { ...info, State }, Contents: contentsToSave(paragraphs.value) })
    info.ExperienceId = Id
    // The stored category may not have arrived yet, and an empty list could erase it.
    if (!id || category.value.length)
      await saveResourceRelations({ ResourceId: Id, Module: SHARE_CATEGORIES, Properties: category.value })
    rememberSave(State)
    emitEvent('shareSaved', Id)
  }

  // Saving a share that could not be loaded would wipe it.
  const editable = computed(() => !id || !!stored.value?.Info)

  return { info, paragraphs, category, loading, failed, reload, editable, save }
}
