import type { UISettingKey } from '../../src/api/common'
import { action } from '../frame/operator'
import { rows } from '../frame/store'
import type { Account, Person } from './people'

interface UISetting {
  key: UISettingKey
  /** Null means "not configured". */
  document: unknown
  /** Without it the document is everyone's. */
  account?: Account
}

export const uiSettings = rows<UISetting>()

export const setUISetting = action(
  'setUISetting',
  (key: UISettingKey, document: unknown, account?: Account) => {
    uiSettings.add({ key, document, account })
  },
)

/** Of the documents that apply to the user, the one set last. */
export const uiSettingFor = (key: UISettingKey, user?: Person) =>
  uiSettings.all().findLast((each) => each.key === key && (!each.account || each.account === user?.Username))
    ?.document
