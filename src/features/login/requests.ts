/*
 * Turns the login, recovery and security centre endpoints into functions that the pages can call,
 * each passed through `wrap`. The code requests exist once for phone and once for email, built by
 * one function.
 */
import { loginApi, recoveryApi, securityCenterApi } from '@/api/login'
import { wrap } from '@/core'

export const loginByPassword = wrap(loginApi.Login)
export const loginByPhone = wrap(loginApi.LoginByPhone)
export const submitTwoStepAuth = wrap(loginApi.TwoStepAuth)

export const getPasswordStrategy = wrap(recoveryApi.GetPasswordStrategy)
export const recoverPasswordByPhone = wrap(recoveryApi.RecoverPasswordByPhone)
export const recoverPasswordByEmail = wrap(recoveryApi.RecoverPasswordByEmail)

export const getAllSecurityTypes = wrap(securityCenterApi.GetAllSecuriteTypes)

/**
 * `way` becomes part of the endpoint's name: 'Phone' leads to `SendPhone`, `VerifyPhone`,
 * `SendPhoneMine` and `VerifyPhoneMine`, so its capital letter matters.
 */
function codeRequests(way: 'Phone' | 'Email') {
  return {
    // The reply is dropped, but it is awaited first, so a failed request still rejects.
    sendCode: async (Target: string) => void (await wrap(securityCenterApi[`Send${way}`])({ Target })),
    verifyCode: (Target: string, Code: string) => wrap(securityCenterApi[`Verify${way}`])({ Target, Code }),
    sendOwnCode: async () => void (await wrap(securityCenterApi[`Send${way}Mine`])(undefined)),
    verifyOwnCode: (Code: string) => wrap(securityCenterApi[`Verify${way}Mine`])({ Code }),
  }
}

/** Sends codes, to a typed target or to the user's own, and exchanges a right one for a proof. */
export const securityCentre = { phone: codeRequests('Phone'), email: codeRequests('Email') }
