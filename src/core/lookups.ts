import { accountApi, personalCenterApi } from '@/api/account'
import { pageCustomApi, systemApi, type UISettingKey } from '@/api/common'
import { insist } from './async/insist'
import { statusToError } from './requests/apiError'
import { wrap, wrapCached } from './requests/wrap'
import { setServerTime } from './serverTime'
import { recordsAreHeld, setRecordsOwner } from './storedRecords'

export async function getMyInfo() {
  const me = await wrapCached(accountApi.GetMyInfo)()
  if (me?.Info) setRecordsOwner(me.Info.UserId)
  return me
}

/**
 * After an expired login, finds out whether its stored records are the present user's, before any page reads them.
 * Rejects when nobody can tell: they are neither shown to the wrong person nor taken from the right one.
 */
export async function claimStoredRecords(): Promise<void> {
  if (recordsAreHeld()) setRecordsOwner((await insist(getMyInfo))?.Info?.UserId)
}

export const getSecurityInfo = wrap(personalCenterApi.GetSecurityInfo)

export function getPersonalInfo(refresh = false) {
  return wrapCached(personalCenterApi.GetInfo)(undefined, { refresh })
}

/** A document with which the deployment tunes a screen; null when it has none. Each caller gets a copy. */
export async function getUISetting<Document>(key: UISettingKey): Promise<Document | null> {
  if (!key) throw statusToError(400)
  const text = await wrapCached(pageCustomApi.GetUISetting)(key)
  return text ? (JSON.parse(text) as Document) : null
}

/** Measures how far the device's clock is off, and tells the server's time. After a failure the difference stands. */
export async function refreshServerTime(): Promise<number | undefined> {
  const info = await wrap(systemApi.GetServerInfo)({}).catch(() => null)
  if (info?.CurrentTime) setServerTime(info.CurrentTime)
  return info?.CurrentTime
}
