import { createHash } from 'node:crypto'
import { readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import { join, sep } from 'node:path'
import type { Plugin } from 'vite'
import { listPath, type ReleaseList } from '../../src/platform/release/releaseList.ts'

/** The front page, what belongs to the server rather than to a release, and the licences, which no page shows. */
const UNLISTED = /^(index\.html|service-worker\.js|static\/config\/|licenses\/)|LICENSE/

const hashOf = (content: string | Buffer) => createHash('sha256').update(content).digest('hex').slice(0, 12)

/** The paths of all files below a folder, as they stand in an address. */
export function filesIn(folder: string): string[] {
  return readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((name) => statSync(join(folder, name)).isFile())
    .map((name) => name.replaceAll(sep, '/'))
    .sort()
}

/** Lists the build's files with their hashes, and names that list in the front page. */
export function release(): Plugin {
  return {
    name: 'release',
    writeBundle({ dir = '' }, bundle) {
      if (!bundle['index.html']) return
      const listed = filesIn(dir).filter((path) => !UNLISTED.test(path))
      const hashes = listed.map((path) => [encodeURI(path), hashOf(readFileSync(join(dir, path)))])
      const list: ReleaseList = { ahead: Object.fromEntries(hashes) }

      const page = join(dir, 'index.html')
      const html = readFileSync(page, 'utf8')
      const id = hashOf(html + JSON.stringify(list))
      writeFileSync(join(dir, listPath(id)), JSON.stringify(list))
      writeFileSync(page, html.replace('<title>', `<meta name="release" content="${id}" />\n    <title>`))
    },
  }
}
