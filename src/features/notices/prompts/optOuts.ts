import { getValue, storeValue } from '@/core'

type Choices = Record<string, Record<string, boolean>>

/** The stored record of which prompts each user of this phone is not to see again. */
export function optOuts(key: string) {
  const read = () => getValue<Choices>(key) ?? {}
  return {
    has: (id: string, userId: number) => !!read()[id]?.[userId],
    set(id: string, userId: number, optedOut: boolean) {
      const all = read()
      storeValue(key, { ...all, [id]: { ...all[id], [userId]: optedOut } })
    },
  }
}
