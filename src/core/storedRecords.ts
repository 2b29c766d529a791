// A login that expires leaves its drafts, its address and its positions on the phone, for the same user's return.
import { getValue, storeValue } from './jsonStorage'
import { clearStorageBut, systemStore } from './systemStore'

const KEY = 'kv-records-owner'

interface Owner {
  /** The deployment and the user's id; missing while the server has not named them. */
  user?: string
  /** The owner's login has ended, and it is not known yet who has logged in since. */
  held?: boolean
}

const owner = () => getValue<Owner>(KEY) ?? {}

export const recordsAreHeld = () => Boolean(owner().held)

export function holdStoredRecords(): void {
  storeValue(KEY, { ...owner(), held: true })
}

/** Names the user who is logged in. What was held for anybody else is cleared. */
export function setRecordsOwner(userId: number): void {
  const user = `${systemStore.apiMain} ${userId}`
  if (recordsAreHeld() && user !== owner().user)
    clearStorageBut(['userToken', 'clientId', 'apiMain', 'servertimediff', 'recordLogin', 'rememberLogin'])
  storeValue(KEY, { user })
}
