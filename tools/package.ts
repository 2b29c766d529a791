// `npm run package`: zips the build in dist/ as a UI package, and prints what the login service must answer.
import { createHash } from 'node:crypto'
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { zipSync } from 'fflate'
import { loadEnv } from 'vite'
import { filesIn } from './vite/release'

const uiVersion = loadEnv('production', '.').VITE_UI_VERSION
const zip = zipSync(
  Object.fromEntries(filesIn('dist').map((name) => [name, readFileSync(join('dist', name))])),
)

const path = join('packages', `${uiVersion}.zip`)
mkdirSync('packages', { recursive: true })
writeFileSync(path, zip)
console.log(path, { uiVersion, uiSha256: createHash('sha256').update(zip).digest('hex') })
