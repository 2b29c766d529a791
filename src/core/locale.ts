import { computed, shallowRef } from 'vue'
import { zhHansMessages, type MessageKey } from '@/locales/zh-Hans'
import { getValue, storeValue } from './jsonStorage'
import { setting } from './settings/setting'
import { format, type Placeholders } from './utils/texts'

export const supportedLanguages = [
  { value: 'zh-Hans', name: '简体中文' },
  { value: 'en', name: 'English' },
] as const

export type Locale = (typeof supportedLanguages)[number]['value']
type Messages = Record<string, string>

const LOCALE_KEY = 'kv-locale'

/** A catalog with the deployment's overrides over it. */
function buildLocaleMessages(id: Locale, catalog: Messages): (key: string) => string | undefined {
  const overrides = setting.currentLang?.find((entry) => entry.id === id)?.value ?? {}
  return (key) => [overrides, catalog].find((messages) => Object.hasOwn(messages, key))?.[key]
}

const fallback = buildLocaleMessages('zh-Hans', zhHansMessages)
const current = shallowRef({ id: 'zh-Hans' as Locale, messages: fallback })
let wanted: Locale = 'zh-Hans'

export const locale = computed(() => current.value.id)

function normalizeLocale(id: string): Locale {
  const language = (text: string) => text.toLowerCase().split('-')[0]
  return supportedLanguages.find(({ value }) => language(value) === language(id))?.value ?? 'zh-Hans'
}

/** Switches every text on screen, once the catalog is there. The choice outlives the login. */
export async function setLanguage(languageId: string): Promise<void> {
  const id = (wanted = normalizeLocale(languageId))
  const messages = id === 'en' ? buildLocaleMessages(id, (await import('@/locales/en')).enMessages) : fallback
  if (id !== wanted) return
  storeValue(LOCALE_KEY, id, { lasting: true })
  document.documentElement.lang = id
  current.value = { id, messages }
}

/** The language chosen earlier, else the device's. Chinese stays when the English catalog cannot be fetched. */
export async function restoreLanguage(): Promise<void> {
  if (!setting.currentLanguageState) return
  await setLanguage(getValue<string>(LOCALE_KEY) ?? navigator.language).catch(() => {})
}

/** For a key that is only known at run time. A text that no catalog holds comes back as it is. */
export function translate(key: string, values?: Placeholders): string {
  return format(current.value.messages(key) ?? fallback(key) ?? key, values)
}

export const t: (key: MessageKey, values?: Placeholders) => string = translate
