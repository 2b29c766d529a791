import type { PersonalInfo } from '@/api/account'
import { clearCache } from '@/core'
import { onEvent } from '@/platform'
import { editPeople, fetchPersonalInfo } from './requests'

let lastChange: Promise<unknown> = Promise.resolve()
// A change that its login's end has cut off never settles.
onEvent('loginEnd', () => (lastChange = Promise.resolve()))

/**
 * The only way to change the person's form. The server takes the form whole, so a stale copy would undo
 * whatever was saved since: each change waits for the one before, and starts from a fresh read.
 */
export function changePerson(change: (person: PersonalInfo) => Partial<PersonalInfo>): Promise<PersonalInfo> {
  const saving = lastChange.then(async () => {
    const person = await fetchPersonalInfo()
    if (!person) throw new Error('There is no form to change')
    const changed = { ...person, ...change(person) }
    await editPeople(changed)
    // The portrait also stands in cached replies about people, not only in the form.
    clearCache()
    return changed
  })
  lastChange = saving.catch(() => {})
  return saving
}
