import { endLogin, ENTRY_PAGE, systemStore } from '@/core'
import { emitEvent, readPassword, removePassword, storePassword } from '@/platform'

declare global {
  interface AppEvents {
    passwordForgotten: void
  }
}

function readRecord(): { username?: string; password?: string } {
  try {
    return JSON.parse(systemStore.recordLogin ?? '') ?? {}
  } catch {
    return {}
  }
}

/** The account goes to local storage; the password, if the user wishes it, only to the protected store. */
export async function rememberLogin(username: string, password: string) {
  systemStore.recordLogin = JSON.stringify({ username })
  await (systemStore.rememberLogin ? storePassword(username, password) : removePassword())
}

/** What the login form starts with. */
export async function recallLogin() {
  const { username = '', password } = readRecord()
  // Earlier versions kept the password in the record, in the clear.
  if (password) await rememberLogin(username, password)
  if (!systemStore.rememberLogin || !username) return
  return { username, password: password || (await readPassword(username)) }
}

/** Whoever ticks the box next may be somebody else, and must not find the password that was kept until now. */
export function setRemembering(on: boolean) {
  systemStore.rememberLogin = on
  if (!on) void removePassword()
}

/** After a reset. A reset does not tell whose password it was, so the remembered one goes in any case. */
export async function forgetPassword() {
  const { username, password } = readRecord()
  if (password) systemStore.recordLogin = JSON.stringify({ username })
  await removePassword()
  emitEvent('passwordForgotten')
}

export const logOut = () => endLogin({ keep: ['recordLogin', 'rememberLogin'], to: ENTRY_PAGE })
