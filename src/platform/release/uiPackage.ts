import { bytesToHex } from '@noble/hashes/utils.js'
import { strFromU8, unzipSync } from 'fflate'
import { listPath, releaseIn, type ReleaseList } from './releaseList'
import type { PackageContent } from './worker'

const CONTENT_TYPES: Record<string, string> = {
  html: 'text/html; charset=utf-8',
  js: 'text/javascript',
  mjs: 'text/javascript',
  css: 'text/css',
  json: 'application/json',
  webmanifest: 'application/manifest+json',
  wasm: 'application/wasm',
  svg: 'image/svg+xml',
  png: 'image/png',
  jpg: 'image/jpeg',
  gif: 'image/gif',
}

export async function checkDigest(zip: Uint8Array<ArrayBuffer>, digest?: string): Promise<void> {
  const actual = bytesToHex(new Uint8Array(await crypto.subtle.digest('SHA-256', zip)))
  if (digest && actual !== digest.toLowerCase()) throw new Error('校验值不符')
}

/** The release in a package. Throws when an entry leads out of the app's folder, or a listed file is missing. */
export function unpackPackage(zip: Uint8Array): PackageContent {
  const entries = unzipSync(zip)
  const stray = Object.keys(entries).find((name) => /^\/|[\\:]|(^|\/)(\.|%2e){2}\//i.test(name))
  if (stray) throw new Error(`非法路径 ${stray}`)

  function entry(path: string) {
    const content = entries[decodeURI(path)]
    if (!content) throw new Error(`缺少 ${path}`)
    return content as Uint8Array<ArrayBuffer>
  }

  const html = strFromU8(entry('index.html'))
  const list = JSON.parse(strFromU8(entry(listPath(releaseIn(html) ?? '')))) as ReleaseList
  const files = Object.entries(list.ahead).map(([path, hash]) => {
    const type = CONTENT_TYPES[path.split('.').pop()!] ?? 'application/octet-stream'
    return { path, hash, content: new Blob([entry(path)], { type }) }
  })
  return { html, list, files }
}
