import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

/** In the tab's session storage, which a reload keeps and no address can write. */
export const OPEN_PAGE_KEY = 'kv-open-page'

/** The page that a reload resumes. */
export interface OpenPageRecord {
  address: string
  /** The `loginMark` of whoever had it open. */
  login: string
}

/** Tells logins apart without keeping their tokens. */
export const loginMark = (token: string | null) => (token ? bytesToHex(md5(utf8ToBytes(token))) : '')
