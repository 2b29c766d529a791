/*
 * Loads the learner's own info and exposes it as a computed value.
 */
import { computed } from 'vue'
import { getMyInfo, useLoad } from '@/core'

/** The learner, once known. */
export function useMe() {
  const { data } = useLoad(() => getMyInfo())
  return computed(() => data.value?.Info)
}
