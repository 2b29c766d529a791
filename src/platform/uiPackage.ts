import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex } from '@noble/hashes/utils.js'
import { unzipSync } from 'fflate'
import { PACKAGE_POINTER } from './installedPackage'
import { absoluteUrl } from './urls'

const PACKAGE_PREFIX = 'oskavel-ui-'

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

/** The files of a package by their address under `root`. Throws when anything about it is wrong. */
export function unpackPackage(zip: Uint8Array, root: string, digest?: string): Map<string, Uint8Array> {
  if (digest && bytesToHex(sha256(zip)) !== digest.toLowerCase()) throw new Error('校验值不符')
  const files = new Map<string, Uint8Array>()
  for (const [name, content] of Object.entries(unzipSync(zip))) {
    if (name.endsWith('/')) continue
    const address = new URL(name, root).href
    if (!address.startsWith(root) || /^\/|\\|(^|\/)\.\.\//.test(name)) throw new Error(`非法路径 ${name}`)
    files.set(address, content)
  }
  if (!files.has(`${root}index.html`)) throw new Error('缺少 index.html')
  return files
}

async function activateWorker() {
  const registration = await navigator.serviceWorker.register('service-worker.js')
  const worker = registration.installing
  if (!worker || registration.active) return
  await new Promise<void>((resolve, reject) => {
    worker.addEventListener('statechange', () => {
      if (worker.state === 'activated') resolve()
      if (worker.state === 'redundant') reject(new Error('无法启用更新包'))
    })
  })
}

/**
 * Puts a UI package into the browser's cache storage; the next start runs it. The service worker turns to it
 * only when all of it is there, so a failure at any point leaves the running version in place.
 */
export async function installPackage(zip: Blob, version: string, digest?: string): Promise<void> {
  const files = unpackPackage(new Uint8Array(await zip.arrayBuffer()), absoluteUrl('./'), digest)
  const cacheName = PACKAGE_PREFIX + Date.now()
  try {
    const cache = await caches.open(cacheName)
    const stored = [...files].map(([address, content]) => {
      const type = CONTENT_TYPES[address.split('.').pop()!] ?? 'application/octet-stream'
      return cache.put(address, new Response(content as BodyInit, { headers: { 'Content-Type': type } }))
    })
    await Promise.all(stored)
    await activateWorker()
    const pointer = await caches.open(PACKAGE_POINTER)
    await pointer.put(PACKAGE_POINTER, new Response(JSON.stringify({ version, cacheName })))
  } catch (error) {
    await caches.delete(cacheName)
    throw error
  }
  const older = (await caches.keys()).filter((name) => name.startsWith(PACKAGE_PREFIX) && name !== cacheName)
  await Promise.all(older.map((name) => caches.delete(name)))
}
