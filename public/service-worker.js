// Keeps the app's files on the phone, whether they came from the server or in a UI package.
//
// A release is a front page that names a list, and the list names each file with its hash (tools/vite/release.ts).
// Files are kept under path and hash, so releases share what has not changed, and none can get another's file.
// Pages of every release talk to this one worker (src/platform/release/worker.ts): its messages must stay as they are.

const ROOT = self.registration.scope
const SETTINGS = 'static/config/index.js'
const STATE = 'state'
const OWN_FILES = /^(assets\/|static\/|hybrid\/|manifest\.webmanifest$)/
/** How long a start waits for the server before it makes do with what the phone has. */
const PATIENCE = 5000
/** A new package that has not started after so many ms, or so many tries, gives way to the former version. */
const TRIAL = { time: 10_000, starts: 2 }

const sleep = (ms) => new Promise((wake) => setTimeout(wake, ms))
const read = (key) => caches.match(ROOT + key, { cacheName: ROOT })
const write = async (key, response) => (await caches.open(ROOT)).put(ROOT + key, response)
const storedKeys = async () =>
  (await (await caches.open(ROOT)).keys()).map(({ url }) => url.slice(ROOT.length))

const state = {
  /** The release of each open tab, and of the latest start, which serves frames and workers. */
  tabs: {},
  latest: undefined,
  /** `{ release, html }`: the last of the server's releases whose code is all here. */
  kept: undefined,
  /** `{ name, release, html, over, trial }`: it runs for as long as the server has the release `over`. */
  package: undefined,
  /** When last asked, the server had nothing newer than these, and the same settings. */
  upToDate: false,
  /** The name of the package that was incomplete or did not start. */
  refused: undefined,
}
const restored = read(STATE).then(async (saved) => Object.assign(state, await saved?.json()))
const save = () => write(STATE, new Response(JSON.stringify(state)))

// Files

const releaseIn = (html) => /<meta name="release" content="(\w+)"/.exec(html)?.[1]
const listPath = (release) => `assets/release-${release}.json`
const keysOf = (files) => Object.entries(files).map(([path, hash]) => `${path}?${hash}`)
const lists = new Map()
const storing = new Set()

async function loadList(release) {
  const stored = await read(listPath(release))
  if (stored) return stored.json()
  const response = await fetch(ROOT + listPath(release))
  const list = await response.clone().json()
  await write(listPath(release), response)
  return list
}

function listOf(release) {
  if (!lists.has(release)) lists.set(release, loadList(release))
  lists.get(release).catch(() => lists.delete(release))
  return lists.get(release)
}

/** Only what the list promises: by now the server may have another release, or answer with an error page. */
async function store(path, hash, response) {
  const content = await response.arrayBuffer()
  const digest = await crypto.subtle.digest('SHA-256', content)
  const hex = Array.from(new Uint8Array(digest), (byte) => byte.toString(16).padStart(2, '0')).join('')
  if (!hex.startsWith(hash)) throw new Error(`${path} 已损坏`)
  await write(`${path}?${hash}`, new Response(content, { headers: response.headers }))
}

async function serveFile(event, path) {
  const release = state.tabs[event.clientId] ?? state.latest
  if (!release) return fetch(event.request)
  const { ahead, onUse } = await listOf(release)
  const hash = ahead[path] ?? onUse[path]
  const stored = await read(hash ? `${path}?${hash}` : path)
  if (stored || !hash) return stored ?? fetch(event.request)

  // A picture keeps its name when it changes, so the browser's cache may hold an older one.
  const response = await fetch(event.request, path.startsWith('assets/') ? undefined : { cache: 'no-cache' })
  const stores = store(path, hash, response.clone()).catch(() => {})
  storing.add(stores)
  event.waitUntil(stores.then(() => storing.delete(stores)))
  return response
}

// A start

/** For each tab that was started from the phone's own copy: whether the server turns out to have something newer. */
const outdated = new Map()

/** True when they are as they were. */
async function refreshSettings() {
  const [before, fresh] = await Promise.all([read(SETTINGS), fetch(ROOT + SETTINGS, { cache: 'no-cache' })])
  if (!fresh.ok) return true
  const text = await fresh.text()
  await write(SETTINGS, new Response(text, { headers: { 'Content-Type': 'text/javascript; charset=utf-8' } }))
  return text === (await before?.text())
}

async function askServer(request) {
  const [response, sameSettings] = await Promise.all([
    fetch(request, { cache: 'no-cache' }),
    refreshSettings().catch(() => true),
  ])
  if (response.status >= 500) throw new Error('The server is down')
  const html = await response.clone().text()
  const release = releaseIn(html)

  const samePage = state.package ? release === state.package.over : html === state.kept?.html
  state.upToDate = samePage && sameSettings
  if (release && !samePage) state.package = undefined
  if (release && release === state.kept?.release) state.kept.html = html
  await save()
  return { response, release, html }
}

function giveUpPackage() {
  state.refused = state.package.name
  state.package = state.package.trial.former
}

async function watchTrial(trial, tabId) {
  await sleep(TRIAL.time)
  const tab = await self.clients.get(tabId)
  // A phone halts an app that is out of sight, through no fault of the package.
  if (state.package?.trial !== trial || tab?.visibilityState !== 'visible') return
  giveUpPackage()
  await save()
  await tab.navigate(ROOT)
}

async function serveFrontPage(event) {
  const tabId = event.resultingClientId
  if (state.package?.trial && ++state.package.trial.starts > TRIAL.starts) giveUpPackage()
  const arrival = askServer(event.request)
  const inTime = Promise.race([arrival.catch(() => {}), sleep(PATIENCE)])
  event.waitUntil(inTime)

  let own = state.package ?? state.kept
  if (own && state.upToDate) {
    // Most days nothing has changed, so the page loads while the server is asked.
    outdated.set(
      tabId,
      inTime.then(() => !state.upToDate),
    )
  } else {
    const served = await inTime
    // A gateway in front of the server may want a login of its own.
    if (served) own = served.response.type === 'opaqueredirect' ? undefined : state.package
  }
  const { release, response } = own ?? (await arrival)

  state.latest = state.tabs[tabId] = release
  if (own?.trial) event.waitUntil(inTime.then(() => watchTrial(own.trial, tabId)))
  event.waitUntil(save())
  return response ?? new Response(own.html, { headers: { 'Content-Type': 'text/html; charset=utf-8' } })
}

// What a page may ask for. Each is told the page's release.

async function missingFiles(release) {
  await Promise.race([Promise.all(storing), sleep(PATIENCE)])
  const [{ ahead }, stored] = [await listOf(release), new Set(await storedKeys())]
  return Object.keys(ahead).filter((path) => !stored.has(`${path}?${ahead[path]}`))
}

async function dropUnusedFiles() {
  const open = (await self.clients.matchAll()).map(({ id }) => id)
  for (const id of Object.keys(state.tabs)) if (!open.includes(id)) delete state.tabs[id]
  const others = [state.kept, state.package, state.package?.trial?.former].map((each) => each?.release)
  const used = new Set([STATE, SETTINGS])
  for (const release of new Set([state.latest, ...Object.values(state.tabs), ...others].filter(Boolean))) {
    const { ahead, onUse } = await listOf(release)
    for (const key of [listPath(release), ...keysOf(ahead), ...keysOf(onUse)]) used.add(key)
  }
  const cache = await caches.open(ROOT)
  for (const key of await storedKeys()) if (!used.has(key)) await cache.delete(ROOT + key)
}

const questions = {
  isOutdated: (_, tab) => outdated.get(tab.id) ?? false,

  /** From now on, what the tab fetches is kept. Answers with what it has yet to fetch. */
  async beginKeeping({ release }, tab) {
    state.tabs[tab.id] = release
    state.latest ??= release
    await self.clients.claim()
    return missingFiles(release)
  },

  async endKeeping({ release }) {
    const hasCode = !(await missingFiles(release)).some((path) => path.startsWith('assets/'))
    if (hasCode && release !== state.kept?.release && release !== state.package?.release) {
      const served = await askServer(ROOT)
      if (served.release === release)
        Object.assign(state, { kept: { release, html: served.html }, upToDate: true })
    }
    await dropUnusedFiles()
  },

  hasTried: ({ name }) => name === state.package?.name || name === state.refused,

  refuse: ({ name }) => void (state.refused = name),

  /** The next start turns to the package only when all of it is here. */
  async install({ release: running, name, html, list, files }) {
    const release = releaseIn(html)
    await Promise.all(files.map(({ path, hash, content }) => store(path, hash, new Response(content))))
    await write(listPath(release), new Response(JSON.stringify(list)))
    const former = state.package?.trial ? state.package.trial.former : state.package
    state.package = {
      name,
      release,
      html,
      over: state.package?.over ?? running,
      trial: { starts: 0, former },
    }
  },

  isOnTrial: () => !!state.package?.trial,

  endTrial({ release }) {
    if (release === state.package?.release) delete state.package.trial
  },
}

self.addEventListener('install', () => self.skipWaiting())

async function reply({ data, source, ports: [port] }) {
  try {
    await restored
    port.postMessage({ answer: await questions[data.question](data, source) })
  } catch (error) {
    port.postMessage({ error: error.message })
  }
  await save()
}

self.addEventListener('message', (event) => event.waitUntil(reply(event)))

// Whatever else shares the app's address, the platform server above all, passes untouched.
self.addEventListener('fetch', (event) => {
  const { request } = event
  if (request.method !== 'GET' || request.headers.has('Range') || !request.url.startsWith(ROOT)) return
  const path = request.url.slice(ROOT.length).replace(/[?#].*/, '')
  // The app must run even when the phone's storage does not work.
  const answer = (serve) => event.respondWith(restored.then(serve).catch(() => fetch(request)))

  if (request.mode === 'navigate' && /^(index\.html)?$/.test(path)) answer(() => serveFrontPage(event))
  else if (path === SETTINGS) answer(async () => (await read(SETTINGS)) ?? fetch(request))
  else if (OWN_FILES.test(path)) answer(() => serveFile(event, path))
})
