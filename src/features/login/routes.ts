import type { Routes } from '@/core'
import LoginPage from './pages/LoginPage.vue'

declare global {
  interface PageQueries {
    /** An agreement's text and title, or with `isShowAddress` the privacy policy's web page. */
    '/pages/other/privacy': { isShowAddress?: boolean | string; content?: string; title?: string }
  }
}

// The first screen comes with the first download: apart, it and the controls it shares are forty small requests.
const login = async () => ({ default: LoginPage })
const twoStep = () => import('./pages/TwoStepPage.vue')
const codeLogin = () => import('./pages/CodeLoginPage.vue')
const forgottenPassword = () => import('./pages/ForgottenPasswordPage.vue')
const registration = () => import('./pages/RegistrationPage.vue')
const singleSignOn = () => import('./pages/SingleSignOnPage.vue')

export default {
  '/pages/login/index/index': login,
  '/pages/loginlocal/index/index': login,
  '/pages/login/twoStepAuth/index': twoStep,
  '/pages/loginlocal/twoStepAuth/index': twoStep,
  '/pages/login/vertify/vertify': codeLogin,
  '/pages/loginlocal/vertify/vertify': codeLogin,
  '/pages/login/forget/forget': forgottenPassword,
  '/pages/loginlocal/forget/forget': forgottenPassword,
  '/pages/login/register/register': registration,
  '/pages/loginlocal/register/register': registration,
  '/pages/login/SSO/index/index': singleSignOn,
  '/pages/loginlocal/SSO/index/index': singleSignOn,
  '/pages/other/privacy': () => import('./pages/PrivacyPage.vue'),
  '/pages/other/agreement': () => import('./pages/UserAgreementPage.vue'),
} satisfies Routes
