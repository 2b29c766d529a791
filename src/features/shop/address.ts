/*
 * Converts between the single address string of a delivery and the form's separate region and
 * detail, joined by "&".
 */
import type { Delivery } from '@/api/shop'
import { MISSING } from '@/core'

export interface AddressForm {
  Receiver: string
  MobilePhone: string
  /** The names from the province down, joined by blanks. */
  Region: string
  /** The detail. */
  Address: string
}

export function toForm({ Receiver, MobilePhone, Address }: Delivery): AddressForm {
  const text = Address ?? ''
  // Without a separator this is -1: the region becomes empty, and the detail starts at 0 and keeps
  // the whole text.
  const cut = text.indexOf('&')
  return {
    Receiver,
    MobilePhone,
    Region: text.slice(0, Math.max(cut, 0)),
    Address: text.slice(cut + 1),
  }
}

export const toDelivery = ({ Receiver, MobilePhone, Region, Address }: AddressForm): Delivery => ({
  Receiver,
  MobilePhone,
  Address: `${Region}&${Address}`,
})

/**
 * An empty address stays empty; only null or undefined becomes MISSING.
 */
export const runTogether = (address?: string | null) => address?.replace(/[ &]/g, '') ?? MISSING

export const isMobilePhone = (text: string) => /^1\d{10}$/.test(text)
