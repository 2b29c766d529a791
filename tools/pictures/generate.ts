import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { dirname, extname, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { renderPicture } from './render.ts'
import type { Picture } from './types.ts'

const HERE = dirname(fileURLToPath(import.meta.url))
const TABLE_FILE = join(HERE, 'pictures.json')

const hash = (text: string) => createHash('sha1').update(text).digest('base64url')

export const readTable = (): Record<string, Picture> => JSON.parse(readFileSync(TABLE_FILE, 'utf8'))

function generatorHash() {
  const sources = readdirSync(HERE).filter((name) => name.endsWith('.ts') && !name.endsWith('.test.ts'))
  return hash(sources.map((name) => readFileSync(join(HERE, name), 'utf8')).join())
}

function readLedger(file: string): Record<string, string> {
  try {
    return JSON.parse(readFileSync(file, 'utf8'))
  } catch {
    return {}
  }
}

function write(file: string, content: Buffer | string) {
  mkdirSync(dirname(file), { recursive: true })
  writeFileSync(file, content)
}

/**
 * Brings `folder` in line with the table and returns the paths that it drew. The ledger remembers from what
 * each file was drawn; files that it does not list are never touched.
 */
export async function generatePictures(table: Record<string, Picture>, folder: string, ledgerFile: string) {
  const generator = generatorHash()
  const before = readLedger(ledgerFile)
  const entries = Object.entries(table)
  const after = Object.fromEntries(
    entries.map(([path, picture]) => [path, hash(generator + JSON.stringify(picture))]),
  )
  const stale = entries.filter(([path]) => before[path] !== after[path] || !existsSync(join(folder, path)))
  const dropped = Object.keys(before).filter((path) => !(path in table))
  if (!stale.length && !dropped.length) return []

  // Nothing is written until all are drawn, so a faulty entry leaves files and ledger in agreement.
  const drawn = await Promise.all(
    stale.map(async ([path, picture]) => {
      const bytes = await renderPicture(picture, extname(path).slice(1)).catch((cause: Error) => {
        throw new Error(`${path}: ${cause.message}`, { cause })
      })
      return { path, bytes }
    }),
  )
  for (const { path, bytes } of drawn) write(join(folder, path), bytes)
  for (const path of dropped) rmSync(join(folder, path), { force: true })
  write(ledgerFile, JSON.stringify(after))
  return drawn.map(({ path }) => path)
}
