// Installs the packages that the lock file names. Plain JavaScript: it runs before anything is installed.
import { execSync } from 'node:child_process'
import { existsSync, readFileSync } from 'node:fs'

const packagesIn = (file) => (existsSync(file) ? JSON.parse(readFileSync(file, 'utf8')).packages : {})
const wanted = packagesIn('package-lock.json')
// npm writes this one when everything else is there.
const installed = packagesIn('node_modules/.package-lock.json')

function isHere([path, { version, optional }]) {
  // Packages for other systems are optional, and never installed.
  if (!installed[path]) return optional || path === ''
  return installed[path].version === version && existsSync(`${path}/package.json`)
}

// `npm ci` begins by removing every package, and without a network none would come back.
const install = Object.keys(installed).length ? 'install --no-save --prefer-offline' : 'ci'
if (!Object.entries(wanted).every(isHere)) execSync(`npm ${install}`, { stdio: 'inherit' })
