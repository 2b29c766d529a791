import { computed, toValue, type MaybeRefOrGetter } from 'vue'
import { getFileUrl, useLookup, type FileReference } from '@/core'

type FileOptions = Omit<Exclude<FileReference, string>, 'fileId'>

/** The address of a file on the file server; empty while it is not known. */
export function useFileUrl(fileId: MaybeRefOrGetter<string | null | undefined>, options?: FileOptions) {
  const url = useLookup(
    () => toValue(fileId),
    (id) => getFileUrl({ ...options, fileId: id }),
  )
  return computed(() => url.value ?? '')
}
