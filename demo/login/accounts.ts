/*
 * Keeps which usernames are locked or closed, and replaces passwords. A closed account can no
 * longer be found by findAccount, while a locked one still is, so code that issues tokens must ask
 * isLocked itself.
 */
import { action, refuse, store } from '../frame'
import { endSessions, people, type Person } from '../stores'

export const PASSWORD_RULE = '密码须为 8 至 32 位，并同时包含字母和数字'

/**
 * The lookaheads ask for a letter and a digit anywhere: "abc12345" passes, "abcdefgh" does not.
 */
export const meetsRule = (password: string) => /^(?=.*[a-z])(?=.*\d).{8,32}$/i.test(password)

const locked = store(() => new Set<string>())
const closed = store(() => new Set<string>())

export const lockAccount = action('lockAccount', (username: string) => void locked().add(username))

export const isLocked = (person: Person) => locked().has(person.Username)

/** The person stays in the table, since rankings and posts point at it. */
export function closeAccount(person: Person) {
  closed().add(person.Username)
  // With both emptied, ownerOf no longer leads from the old phone or mailbox to this person.
  Object.assign(person, { phone: '', email: '' })
  endSessions(person)
}

export function findAccount(username: string) {
  return closed().has(username) ? undefined : people.find(({ Username }) => Username === username)
}

/** Ends every login that knew the old password. */
export function setPassword(person: Person, password: string) {
  if (!meetsRule(password)) refuse(PASSWORD_RULE)
  person.password = password
  person.pending.passwordChange = false
  endSessions(person)
}
