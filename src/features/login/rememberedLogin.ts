import { endLogin, ENTRY_PAGE, systemStore } from '@/core'
import { readPassword, removePassword, storePassword } from '@/platform'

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

export const logOut = () => endLogin({ keep: ['recordLogin', 'rememberLogin'], to: ENTRY_PAGE })
