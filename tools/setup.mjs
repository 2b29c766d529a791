// Installs the packages that the lock file names. Plain JavaScript: it runs before anything is installed.
import { execSync } from 'node:child_process'
import { readFileSync } from 'node:fs'

const { packages: wanted } = JSON.parse(readFileSync('package-lock.json', 'utf8'))

/** A file that is not there is empty, and so is one that a broken-off install has left half written. */
function read(file) {
  try {
    return JSON.parse(readFileSync(file, 'utf8'))
  } catch {
    return {}
  }
}

// npm's own list of what it has installed.
const { packages: installed = {} } = read('node_modules/.package-lock.json')

function isHere([path, { version, optional }]) {
  // Packages for other systems are optional, and never installed.
  if (!installed[path]) return optional || path === ''
  return read(`${path}/package.json`).version === version
}

// `npm ci` begins by removing every package, and without a network none would come back.
const install = Object.keys(installed).length ? 'install --no-save --prefer-offline' : 'ci'
if (!Object.entries(wanted).every(isHere)) execSync(`npm ${install}`, { stdio: 'inherit' })
