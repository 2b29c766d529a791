import { NIL_GUID } from '@/api/records'

export const guid = {
  empty: NIL_GUID,
  // Not `crypto.randomUUID`, which http pages lack.
  newid: () => NIL_GUID.replace(/0/g, () => Math.floor(Math.random() * 16).toString(16)),
  test: (text: string) => /^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i.test(text),
}
