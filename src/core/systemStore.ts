import { clearStorage } from '@/platform'
import { getValue, storeValue } from './jsonStorage'

interface SystemValues {
  userToken: string
  clientId: string
  /** The base address of the user's deployment, ending in "/". */
  apiMain: string
  rememberLogin: boolean
  /** The JSON text of `{ username }`: the account of the last login by password. */
  recordLogin: string
  /** The home page's switch for directed learning. */
  specializedLearning: boolean
  /** A question leaves the wrong book once it is answered right. */
  wrongBookRemove: boolean
  lastUrl: string
  lastTime: number
  expirationReminder: boolean
  /** The server's clock minus the device's, in ms. */
  servertimediff: number
}

export type SystemKey = keyof SystemValues
type SystemStore = { [Key in SystemKey]: SystemValues[Key] | null }

const keyOf = (name: string | symbol) => `systemStore-${String(name)}`

/** The login state and a few markers, each in local storage under "systemStore-" and its name. */
export const systemStore = new Proxy({} as SystemStore, {
  get: (_, name) => getValue(keyOf(name)),
  set(_, name, value) {
    storeValue(keyOf(name), value)
    return true
  },
})

export function clearStorageBut(keep: readonly SystemKey[]): void {
  clearStorage(keep.map(keyOf))
}
