/*
 * Maps the addresses of the account pages to components that load on demand. Phone and email share
 * the binding and changing pages, and the three photo kinds share one page; `pageWith` is given
 * the values that tell them apart.
 */
import { pageWith, type Routes } from '@/core'

/** `change` marks the second step of a change. */
type BindQuery = { change?: boolean }

/**
 * Merges into the app-wide interfaces, so the bind pages' queries and this event, which carries no
 * payload, are typed everywhere.
 */
declare global {
  interface PageQueries {
    '/pages/personal/phone-bind/index': BindQuery
    '/pages/personal/email-bind/index': BindQuery
  }
  interface AppEvents {
    personalAccountSecurityUpdate: void
  }
}

/**
 * These stay functions so that an import starts only when a route is opened. Later calls get the
 * module already loaded.
 */
const bind = () => import('./pages/BindTargetPage.vue')
const change = () => import('./pages/ChangeTargetPage.vue')
const photos = () => import('./pages/IdentityPhotoPage.vue')

/**
 * `satisfies` checks the table against `Routes` yet keeps its exact paths in the type.
 */
export default {
  '/pages/personal/account/index': () => import('./pages/AccountPage.vue'),
  '/pages/personal/password/index': () => import('./pages/PasswordPage.vue'),
  '/pages/personal/forget/index': () => import('./pages/ResetPasswordPage.vue'),
  '/pages/personal/phone-change/index': () => pageWith(change(), { way: 'phone' }),
  '/pages/personal/email-change/index': () => pageWith(change(), { way: 'email' }),
  '/pages/personal/phone-bind/index': () => pageWith(bind(), { way: 'phone' }),
  '/pages/personal/email-bind/index': () => pageWith(bind(), { way: 'email' }),
  '/pages/personal/face-photo/index': () => pageWith(photos(), { kind: 'photo' }),
  '/pages/personal/photo-camera/index': () => pageWith(photos(), { kind: 'identityCard' }),
  '/pages/personal/face-graduation/index': () => pageWith(photos(), { kind: 'graduation' }),
  '/pages/personal/logoff/logoff': () => import('./pages/LogOffPage.vue'),
  '/pages/personal/logoff/operate/operate': () => import('./pages/LogOffConfirmPage.vue'),
} satisfies Routes
