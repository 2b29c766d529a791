import { endpoints, op } from './endpoint'
import type { Empty } from './records'

/** Lies beside `api/`, not below it. */
export const directAuthApi = endpoints('../SSO/DirectAuthLogin/', {
  /** A token that logs the user in to a neighbouring system. The server spells it so. */
  CreatToken: op<Empty, { Token: string }>(),
})
