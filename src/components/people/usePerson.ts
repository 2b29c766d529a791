import { toValue, type MaybeRefOrGetter } from 'vue'
import { useLookup } from '@/core'
import { getPeopleShow } from './lookups'

/** The person with this id, once known. All the rows of a list share one request. */
export function usePerson(userId: MaybeRefOrGetter<number | null | undefined>) {
  return useLookup(
    () => toValue(userId),
    async (UserId) => (await getPeopleShow({ UserId })).Info,
  )
}
