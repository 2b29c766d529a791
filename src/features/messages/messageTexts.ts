import type { MessageRecord } from '@/api/messages'
import type { ModuleRef } from '@/api/records'
import { getStringValue, translate } from '@/core'

const OWN_MARKER = /\$\{([^{}]*)\}/g
const CATALOG_MARKER = /\$(\w+)&/g
const LINE_BREAK = '</br>'

/** In one pass, so that a value is never read as a marker. */
function fill(template: string, marker: RegExp, fields: MessageRecord['Message']) {
  const values = new Map(Object.entries(fields ?? {}).map(([name, value]) => [name.toLowerCase(), value]))
  return template.replace(marker, (_, name: string) => String(values.get(name.toLowerCase()) ?? ''))
}

/** Empty for a module or a type that this version of the app does not know. */
function catalogText(key: string) {
  const text = translate(key)
  return text === key ? '' : text
}

function textOf(message: MessageRecord, part: 'title' | 'content', own?: string | null) {
  const { ModuleId, MessageType, Message } = message
  if (own) return own.includes('${') && !Message ? '' : fill(own, OWN_MARKER, Message)
  return fill(catalogText(`view.message.student.${ModuleId}${MessageType}.${part}`), CATALOG_MARKER, Message)
}

export const messageTitle = (message: MessageRecord) => textOf(message, 'title', message.TitleFormat)

export const messageLines = (message: MessageRecord) =>
  textOf(message, 'content', message.ContentFormat).split(LINE_BREAK)

/** The display name of a module given by its code or its leaf name. */
export function getPropertyPagesName(module: ModuleRef): string {
  const leaf = typeof module === 'number' ? getStringValue(module) : module
  return leaf ? catalogText(`global.module.name.${leaf}`) || leaf : ''
}
