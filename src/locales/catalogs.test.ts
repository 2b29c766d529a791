/*
 * Checks the Chinese and English catalogs against each other: the same keys, the same
 * placeholders, and no text left in the wrong language. The Chinese catalog supplies the keys the
 * tests go through.
 */
import { expect, test } from 'vitest'
import { enMessages } from './en'
import { zhHansMessages, type MessageKey } from './zh-Hans'

const keys = Object.keys(zhHansMessages) as MessageKey[]
const hasChinese = (text: string) => /\p{Script=Han}/u.test(text)

/** The translator's `{name}` placeholders and the `$Name&` tokens of the notification templates. */
const slotsOf = (text: string) => [...(text.match(/\{\w+\}|\$\w+&/g) ?? [])].sort()

test('both catalogs hold the same keys, and each text the same placeholders', () => {
  expect(Object.keys(enMessages).toSorted()).toEqual(keys.toSorted())
  // The slots are sorted, so word order may differ between the languages, but a slot used twice in
  // one must occur twice in the other. The key is passed along to name the text that fails.
  for (const key of keys) expect(slotsOf(enMessages[key]), key).toEqual(slotsOf(zhHansMessages[key]))
})

test('no Chinese text is missing or left in English', () => {
  const looksUntranslated = (text: string) => text === '' || (/[a-z]{3}/i.test(text) && !hasChinese(text))

  // The match is exact: a new untranslated text fails the test, and so does an exception listed
  // here that no longer applies.
  expect(keys.filter((key) => looksUntranslated(zhHansMessages[key]))).toEqual([
    'pages.setting.copyright.name',
    'pages.setting.copyright.technology',
    'pages.setting.contact.email.number',
    'pages.courseLearning.judge.components.status.tip',
    'pages.questionBank.judge.components.status.tip',
    'pages.breakthrough.judge.components.status.tip',
    'pages.weekPractice.judge.components.status.tip',
    'pages.weekPractice.zero',
  ])
})

// An empty English text is no gap: English needs no counting words, for one.
test('no English text is left in Chinese', () => {
  expect(keys.filter((key) => hasChinese(enMessages[key]))).toEqual([
    'pages.courseLearning.statistics.components.courseProgress.electiveCourse1',
    'pages.questionBank.components.card.identification',
  ])
})
