import { endpoints, op } from './endpoint'

/** Shows that a code was right; the next operation takes it in place of the code. */
export interface Proof {
  SecurityCode: string
}

/** The user's bound targets as they may be shown; the first is the preferred one. */
export interface SecurityTypes {
  SMS?: string
  Email?: string
}

export interface LocalLoginReply {
  /** "OK", or the reason of a refusal, such as "NullUser" or "PasswordWrong". */
  State: string
  Token?: string
}

export const loginApi = endpoints('Common/Login/', {
  /** The server spells these two fields in lower case. */
  Login: op<{ username: string; password: string }, LocalLoginReply>(),
  LoginByPhone: op<{ Target: string } & Proof, LocalLoginReply>(),
  TwoStepAuth: op<Proof>(),
})

/** The operations that end in "Mine" act on the target bound to the logged-in user. */
export const securityCenterApi = endpoints('Common/SecurityCenter/', {
  SendPhone: op<{ Target: string }>(),
  VerifyPhone: op<{ Target: string; Code: string }, Proof>(),
  SendPhoneMine: op(),
  VerifyPhoneMine: op<{ Code: string }, Proof>(),
  SendEmail: op<{ Target: string }>(),
  VerifyEmail: op<{ Target: string; Code: string }, Proof>(),
  SendEmailMine: op(),
  VerifyEmailMine: op<{ Code: string }, Proof>(),
  /** The server spells it so. */
  GetAllSecuriteTypes: op<void, SecurityTypes>(),
})

export const recoveryApi = endpoints('Common/Account/', {
  GetPasswordStrategy: op<void, string | string[] | object>(),
  RecoverPasswordByPhone: op<{ PhoneNumber: string; Password: string } & Proof>(),
  RecoverPasswordByEmail: op<{ Email: string; Password: string } & Proof>(),
})
