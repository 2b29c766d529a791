/*
 * Finds a Chromium-based browser for the journeys and, where `apt-get` exists, installs what is
 * lacking. `ensureBrowser` looks for browser and font, installs, then looks again, so the second
 * look decides and not the result of the installation.
 */
import { spawnSync } from 'node:child_process'
import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'

// The headless shell starts no browser window around the page, and takes a third less time.
const NAMES = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'microsoft-edge',
]
const USUAL_PLACES = [
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
  'C:\\Program Files (x86)\\Microsoft\\Edge\\Application\\msedge.exe',
]

const onPath = (name: string) => (process.env.PATH ?? '').split(delimiter).map((folder) => join(folder, name))

/**
 * `CHROMIUM` wins without a check that it exists. After it the order of names counts before that
 * of folders: a headless shell in the last folder of `PATH` beats a `chromium` in the first.
 */
export const findBrowser = () =>
  process.env.CHROMIUM || [...NAMES.flatMap(onPath), ...USUAL_PLACES].find(existsSync)

/**
 * If `fc-list` itself is absent, `stdout` is null and the font counts as missing.
 */
const hasChineseFont = () =>
  process.platform !== 'linux' || !!spawnSync('fc-list', [':lang=zh']).stdout?.length

function aptGet(...args: string[]) {
  const command = ['env', 'DEBIAN_FRONTEND=noninteractive', 'apt-get', '-qq', ...args]
  // `sudo -n` fails instead of asking for a password. `env` stands behind it, so the variable is
  // set after sudo has reset the environment.
  const [program, ...rest] = process.getuid?.() === 0 ? command : ['sudo', '-n', ...command]
  return spawnSync(program!, rest, { stdio: 'inherit' }).status === 0
}

/** Installs Chromium and a Chinese font where Debian's packages can be had; elsewhere says what is missing. */
export function ensureBrowser() {
  const missing = [
    findBrowser() ? [] : ['chromium-headless-shell'],
    hasChineseFont() ? [] : ['fontconfig', 'fonts-noto-cjk'],
  ].flat()
  if (missing.length && onPath('apt-get').some(existsSync)) {
    console.log(`Installing ${missing.join(', ')}`)
    aptGet('update')
    aptGet('install', '-y', '--no-install-recommends', ...missing)
  }
  // A missing font only warns, while a missing browser ends the process.
  if (!hasChineseFont()) console.warn('Screenshots need a Chinese font, such as Noto Sans CJK.')
  if (!findBrowser()) {
    console.error('The journeys need Chromium or Chrome. Install one, or set CHROMIUM to its executable.')
    process.exit(1)
  }
}
