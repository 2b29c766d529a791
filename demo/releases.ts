import { createHash } from 'node:crypto'
import { readdirSync, readFileSync } from 'node:fs'
import { zipSync } from 'fflate'
import { action, appFiles, serveLogin, site, store } from './frame'

type Files = Map<string, Buffer<ArrayBuffer>>

const sha256 = (content: Uint8Array | string) => createHash('sha256').update(content).digest('hex')
const hashOf = (content: Uint8Array | string) => sha256(content).slice(0, 12)
const built = (path: string) => readFileSync(`dist/${path}`)

/**
 * The build as a later release would be: its page is titled with the version, its code has new names, and `edit`
 * may change any file. To be quick it holds only the code and the home page's pictures.
 */
function laterRelease(version: string, edit?: (files: Files) => void): Files {
  const page = built('index.html').toString()
  const builtId = /name="release" content="(\w+)"/.exec(page)![1]!
  const renamed = (text: string) => text.replace(/(-[\w-]{8})(\.(js|css)["'`])/g, `$1-${hashOf(version)}$2`)

  const files: Files = new Map()
  for (const name of readdirSync('dist/assets').filter((name) => !name.endsWith('.json'))) {
    const path = `assets/${name.replace(/\.\w+$/, `-${hashOf(version)}$&`)}`
    files.set(path, Buffer.from(renamed(built(`assets/${name}`).toString())))
  }
  for (const name of readdirSync('dist/static/index'))
    files.set(`static/index/${name}`, built(`static/index/${name}`))
  edit?.(files)

  const ahead = Object.fromEntries([...files].map(([path, content]) => [path, hashOf(content)]))
  const list = JSON.stringify({ ahead })
  const id = hashOf(list)
  const html = renamed(page).replace(builtId, id).replace('</title>', ` ${version}</title>`)
  return files.set(`assets/release-${id}.json`, Buffer.from(list)).set('index.html', Buffer.from(html))
}

/** Replaces the app's files on the server; the former code is gone. `changes` are texts by path. */
export const publishRelease = action(
  'publishRelease',
  (version: string, changes: Record<string, string> = {}) => {
    appFiles().release = laterRelease(version, (files) => {
      for (const [path, text] of Object.entries(changes)) files.set(path, Buffer.from(text))
    })
  },
)

const published = store((): { uiPackage?: { version: string; zip?: Uint8Array; digest: string } } => ({}))

/**
 * Not at its address; cut short on its way, so that it no longer matches its digest; packed without its script; failing
 * as it starts.
 */
type Flaw = 'missing' | 'damaged' | 'incomplete' | 'broken'

const scriptIn = (files: Files) => [...files.keys()].find((path) => /^assets\/index-.*js$/.test(path))!

export const publishUiPackage = action('publishUiPackage', (version: string, flaw?: Flaw) => {
  const files = laterRelease(version, (files) => {
    if (flaw === 'broken') files.set(scriptIn(files), Buffer.from('// It does nothing.'))
  })
  if (flaw === 'incomplete') files.delete(scriptIn(files))
  const zip = zipSync(Object.fromEntries(files), { level: 0 })
  published().uiPackage = {
    version,
    digest: sha256(zip),
    zip: flaw === 'missing' ? undefined : flaw === 'damaged' ? zip.subarray(0, -100) : zip,
  }
})

export const withdrawUiPackage = action('withdrawUiPackage', () => {
  published().uiPackage = undefined
})

serveLogin('Update/GetClientVersion', ({ addresses }) => {
  const { uiPackage } = published()
  if (!uiPackage) return {}
  return { uiVersion: uiPackage.version, uiUrl: `${addresses.app}ui-package.zip`, uiSha256: uiPackage.digest }
})

site.get('/ui-package.zip', (c) => {
  const zip = published().uiPackage?.zip
  return zip ? c.body(Buffer.from(zip), 200, { 'Content-Type': 'application/zip' }) : c.notFound()
})
