/*
 * Holds the message keys for the forms that ask for a code or a new password, looked up first by
 * area and then by the part the text plays. The types demand a full set of texts for each area, so
 * a form can switch area without checking for gaps. The same `Area` also decides whether labels
 * stand above their fields.
 */
import { locale, type MessageKey } from '@/core'
import type { CodeWay } from './ways'

/** The login pages and the account pages differ in look, and a deployment may reword either alone. */
export type Area = 'login' | 'personal'

/** Beside an English label a field would be too narrow for its placeholder. */
export const stacksLabels = (area: Area) => area === 'login' || locale.value === 'en'

/**
 * Keys, not finished texts: they still have to be translated where they are shown.
 */
type RowTexts = { label: MessageKey; placeholder: MessageKey }
/**
 * A name added here must get a key in both areas of `formTexts`, or the file no longer compiles.
 */
type Message = 'code' | 'sending' | 'sent' | 'sendFailed' | 'wrongCode' | 'mismatch' | 'reset' | 'resetDone'

/**
 * Three shapes in one record: a message name leads straight to a key, a code way to a row that
 * also has a text for an invalid target, and a password field to a row without one. So
 * `formTexts.login.phone.invalid` exists, but `formTexts.login.password.invalid` does not.
 */
type FormTexts = Record<Message, MessageKey> &
  Record<CodeWay, RowTexts & { invalid: MessageKey }> &
  Record<'password' | 'confirmation', RowTexts>

/**
 * Keys must keep their exact spelling, 'vertify' and 'emial' included, since the texts are found
 * by it. Both areas use the same key for the phone label, so rewording that text changes both.
 */
export const formTexts: Record<Area, FormTexts> = {
  login: {
    phone: {
      label: 'pages.personal.forget.phone.phone',
      placeholder: 'pages.login.phone.placeholder',
      invalid: 'pages.login.phone.error',
    },
    email: {
      label: 'pages.login.email',
      placeholder: 'pages.login.email.placeholder',
      invalid: 'pages.login.send.input.correct.email',
    },
    password: { label: 'pages.login.password.new', placeholder: 'pages.login.password.new.placeholder' },
    confirmation: {
      label: 'pages.login.password.confirm',
      placeholder: 'pages.login.password.confirm.placeholder',
    },
    code: 'pages.login.vertify',
    sending: 'pages.login.sending',
    sent: 'pages.login.send.success',
    sendFailed: 'pages.login.send.fail',
    wrongCode: 'pages.login.vertify.error',
    mismatch: 'pages.login.password.not.same',
    reset: 'pages.login.password.confirm.button',
    resetDone: 'pages.login.password.reset.success',
  },
  personal: {
    phone: {
      label: 'pages.personal.forget.phone.phone',
      placeholder: 'pages.personal.forget.phone.placeholder.phone',
      invalid: 'pages.personal.forget.phone.error',
    },
    email: {
      label: 'pages.personal.account.security.email',
      placeholder: 'pages.personal.emial.bind.content.placeholder',
      invalid: 'pages.personal.forget.email.error',
    },
    password: {
      label: 'pages.personal.forget.email.new',
      placeholder: 'pages.personal.forget.email.password.new',
    },
    confirmation: {
      label: 'pages.personal.forget.email.confirm',
      placeholder: 'pages.personal.forget.email.password.confirm',
    },
    code: 'pages.personal.emial.bind.content.vertify',
    sending: 'pages.personal.emial.bind.content.sending',
    sent: 'global.send.sucess',
    sendFailed: 'global.send.fail',
    wrongCode: 'pages.personal.emial.bind.content.vertify.error',
    mismatch: 'pages.personal.forget.email.password.inconsistent',
    reset: 'pages.personal.emial.bind.content.edit.confirm',
    resetDone: 'pages.personal.forget.email.success',
  },
}
