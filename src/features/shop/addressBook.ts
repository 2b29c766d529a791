import { shallowRef } from 'vue'
import type { PeopleAddress } from '@/api/shop'
import { useStored } from '@/core'
import { onEvent } from '@/platform'

/** The address that the next exchange is delivered to. */
export const chosenAddress = useStored<PeopleAddress | null>('kv-address-selection-intergral-shop', null)

export const addressToEdit = shallowRef<PeopleAddress>()
onEvent('loginEnd', () => (addressToEdit.value = undefined))

/**
 * The server delivers by the id alone, so the stored copy has to follow every change of its address.
 * `now` is null for one that is gone.
 */
export function followChange(addressId: string, now: Partial<PeopleAddress> | null) {
  const chosen = chosenAddress.value
  if (chosen?.AddressId === addressId) chosenAddress.value = now && { ...chosen, ...now }
}

export function followList(addresses: PeopleAddress[]) {
  const id = chosenAddress.value?.AddressId
  if (id) followChange(id, addresses.find(({ AddressId }) => AddressId === id) ?? null)
}
