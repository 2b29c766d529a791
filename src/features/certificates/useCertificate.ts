import { computed, reactive, ref } from 'vue'
import { getFileInfo, useKeptForm, useLoad } from '@/core'
import { customFieldsOf, fileIdsOf, formOf } from './certificateForm'
import {
  getAppCertificateInfo,
  getCertificateTypeInfo,
  getJobCertificateProjectList,
  getJobCertificateTypeList,
} from './requests'

export interface Attachment {
  fileId: string
  name: string
}

/** A file whose name cannot be had stays among the pictures: a save must not drop it. */
async function attachmentOf(fileId: string): Promise<Attachment> {
  const info = await getFileInfo(fileId).catch(() => null)
  return { fileId, name: info?.model?.fileName ?? '' }
}

const isPdf = ({ name }: Attachment) => /\.pdf$/i.test(name)

/** A certificate, or without an id an empty one, with its files and all that its type brings. */
export function useCertificate(id?: string) {
  const form = ref(formOf())
  const pictureIds = ref<string[]>([])
  const pdfs = ref<Attachment[]>([])
  const kept = useKeptForm(reactive({ form, pictureIds, pdfs }))

  const typeList = useLoad(getJobCertificateTypeList)
  const projectList = useLoad(() => getJobCertificateProjectList([form.value.JobCertificateTypeId]), {
    immediate: false,
  })
  const typeInfo = useLoad(
    () => getCertificateTypeInfo({ JobCertificateTypeId: form.value.JobCertificateTypeId }),
    { immediate: false },
  )

  function loadType() {
    for (const load of [projectList, typeInfo]) {
      load.data.value = undefined
      void load.reload()
    }
  }

  const record = useLoad(
    async () => {
      const certificate = await getAppCertificateInfo({ JobCertificateId: id! })
      return { certificate, files: await Promise.all(fileIdsOf(certificate.ImgIds).map(attachmentOf)) }
    },
    {
      immediate: !!id,
      onData({ certificate, files }) {
        kept.fill({
          form: formOf(certificate),
          pictureIds: files.filter((file) => !isPdf(file)).map(({ fileId }) => fileId),
          pdfs: files.filter(isPdf),
        })
        loadType()
      },
    },
  )

  function chooseType(typeId: string) {
    if (typeId !== form.value.JobCertificateTypeId) form.value.ExData = {}
    form.value.JobCertificateTypeId = typeId
    loadType()
  }

  if (kept.restored && !id) loadType()

  const parts = [record, typeList, projectList, typeInfo]
  const types = computed(() => typeList.data.value?.List ?? [])
  const projects = computed(() => projectList.data.value?.List ?? [])

  return {
    kept,
    form,
    pictureIds,
    pdfs,
    types,
    projects,
    type: computed(() =>
      types.value.find((type) => type.JobCertificateTypeId === form.value.JobCertificateTypeId),
    ),
    /** None while the chosen one is not among the type's. */
    project: computed(() => projects.value.find(({ ID }) => ID === form.value.JobCertificateProjectId)),
    fields: computed(() => customFieldsOf(typeInfo.data.value?.CustomFields)),
    /** Until then it is not known which values the type requires. */
    fieldsKnown: computed(() => !typeInfo.loading.value && !typeInfo.failed.value),
    loading: record.loading,
    failed: record.failed,
    /** The types, or what the chosen one brings, could not be loaded. */
    incomplete: computed(() => parts.some(({ failed, loading }) => failed.value && !loading.value)),
    retry: () => parts.forEach(({ failed, reload }) => failed.value && reload()),
    chooseType,
  }
}
