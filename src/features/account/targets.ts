/*
 * Holds two records of the same shape, one for a phone and one for an e-mail address, so that a
 * page or list can be written once and take its field names, paths, text keys and save request
 * from whichever record it is given. The const assertion keeps the literal types, so an entry such
 * as field can index a typed reply.
 */
import { changeUserEmail, changeUserPhone } from './requests'

/** What tells the pages of the bound phone from those of the bound e-mail address. */
export const targets = {
  phone: {
    field: 'Phone',
    formField: 'RealTelephone',
    module: 'ServiceSms',
    label: 'pages.personal.account.security.phone',
    bindPage: '/pages/personal/phone-bind/index',
    changePage: '/pages/personal/phone-change/index',
    bindTitle: 'pages.personal.phone.bind.index.bind',
    changeTitle: 'pages.personal.phone.bind.index.title',
    currentLabel: 'pages.personal.phone.change.content.current',
    currentPlaceholder: 'pages.personal.phone.change.content.placeholder.current',
    newLabel: 'pages.personal.phone.bind.content.new',
    newPlaceholder: 'pages.personal.phone.bind.content.placeholder.new',
    lostTip: 'pages.personal.phone.change.content.tip',
    // The capitalised parameters become the request's property names through the shorthand, so
    // renaming one changes what is sent.
    save: (PhoneNumber: string, SecurityCode: string) => changeUserPhone({ PhoneNumber, SecurityCode }),
  },
  email: {
    field: 'Email',
    formField: 'Email',
    module: 'ServiceEmail',
    label: 'pages.personal.account.security.email',
    bindPage: '/pages/personal/email-bind/index',
    changePage: '/pages/personal/email-change/index',
    bindTitle: 'pages.personal.emial.bind.content.title.bind',
    changeTitle: 'pages.personal.emial.bind.content.title.edit',
    currentLabel: 'pages.personal.emial.change.content.current',
    currentPlaceholder: 'pages.personal.emial.change.content.placeholder',
    newLabel: 'pages.personal.emial.bind.content.new',
    newPlaceholder: 'pages.personal.emial.bind.content.placeholder.new',
    lostTip: 'pages.personal.emial.change.content.contact',
    // Same argument order as for the phone, value before code, so both can be called alike.
    save: (Email: string, SecurityCode: string) => changeUserEmail({ Email, SecurityCode }),
  },
} as const
