// `npm run package`: zips the build in dist/ as a UI package, and prints what the login service must answer.
import { createHash } from 'node:crypto'
import { mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs'
import { join, sep } from 'node:path'
import { zipSync } from 'fflate'
import { loadEnv } from 'vite'

const uiVersion = loadEnv('production', '.').VITE_UI_VERSION
const names = readdirSync('dist', { recursive: true, encoding: 'utf8' })
const files = names.filter((name) => statSync(join('dist', name)).isFile())
const zip = zipSync(
  Object.fromEntries(files.map((name) => [name.replaceAll(sep, '/'), readFileSync(join('dist', name))])),
)

const path = join('packages', `${uiVersion}.zip`)
mkdirSync('packages', { recursive: true })
writeFileSync(path, zip)
console.log(path, { uiVersion, uiSha256: createHash('sha256').update(zip).digest('hex') })
