import { readFileSync } from 'node:fs'
import { basename } from 'node:path'
import { fileURLToPath } from 'node:url'
import { getMimeType } from 'hono/utils/mime'
import { idOf, newId } from '../frame/ids'
import { refuse } from '../frame/refusal'
import { store } from '../frame/store'

export interface StoredFile {
  id: string
  name: string
  type: string
  bytes(): Buffer
}

// Seeded files never change, so they outlive a reset and are made at most once.
const seeded = new Map<string, StoredFile>()
const uploaded = store(() => new Map<string, StoredFile>())

const typeOf = (name: string) => getMimeType(name.toLowerCase()) ?? 'application/octet-stream'

export const findFile = (id = '') => seeded.get(id) ?? uploaded().get(id)

/** Like `findFile`, but an unknown id refuses the request. */
export const getFile = (id?: string) => findFile(id) ?? refuse('文件不存在', 'NotFound')

/** The id of a file that is made when it is first read. Give a `key` where two files share a name. */
export function seedFile(name: string, make: () => string | Uint8Array, key = ''): string {
  const id = idOf('file', name, key)
  let made: Buffer | undefined
  if (!seeded.has(id))
    seeded.set(id, { id, name, type: typeOf(name), bytes: () => (made ??= Buffer.from(make())) })
  return id
}

export const textFile = (name: string, text: string) => seedFile(name, () => text, text)

/** A file that lies beside its feature: `diskFile(new URL('pump.webm', import.meta.url))`. */
export const diskFile = (url: URL, name = basename(fileURLToPath(url))) =>
  seedFile(name, () => readFileSync(url), url.href)

export function storeUpload(name: string, bytes: Buffer, type = ''): string {
  const id = newId()
  uploaded().set(id, { id, name, type: type || typeOf(name), bytes: () => bytes })
  return id
}
