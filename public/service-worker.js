// Keeps whole releases of the app on the phone, and starts it from there.
//
// A release is a front page that names a list, and the list names each file with its hash (tools/vite/release.ts).
// Pages of every release talk to this one worker (src/platform/release/worker.ts): its messages must stay as they are.

const ROOT = self.registration.scope
const STORE = `${ROOT}#releases`
const PAGE = 'index.html'
const SETTINGS = 'static/config/index.js'
const OWN_FILES = /^(assets\/|static\/|hybrid\/|manifest\.webmanifest$)/
/** Leaves the learner one of the browser's six connections. */
const AT_ONCE = 5
/** How long a start may take to show that it works, in ms. */
const TRIAL = 10_000
/** How long a start waits for the server after a foreign answer, in ms. */
const PATIENCE = 3000

const state = {
  lists: {}, // The files of each release with their hashes
  tabs: {}, // The release of each open tab, the latest start last
  current: undefined, // The release that a start gets
  proven: undefined, // The last one that has shown that it works: the way back
  taken: undefined, // The server's release that was last taken. It is taken once, so a package or a way back stays
  tried: undefined, // The UI package that was last installed, or found useless
  turnedAway: false, // Another page answers at the app's address, as for a login, which only a start can show
}

/** A file is kept under its hash, once for all releases that have it, and a front page under its release. */
const keyOf = (path, mark = '') => `${ROOT}${path}?${mark}`
const store = caches.open(STORE)
const read = async (path, mark) => (await store).match(keyOf(path, mark))
const write = async (path, response, mark) => (await store).put(keyOf(path, mark), response)
const addresses = async () => (await (await store).keys()).map(({ url }) => url)
const restored = read('state').then(async (saved) => Object.assign(state, await saved?.json()))
const pause = (ms) => new Promise((wake) => setTimeout(wake, ms))

/** Without room the next start had better come from the server than from an old state. */
const save = () =>
  write('state', new Response(JSON.stringify(state))).catch(async () => (await store).delete(keyOf('state')))

// A start gets the release that is here, at once. Its tab keeps that release's files for as long as it is open.

async function serveStart(event) {
  const release = state.current
  const page = await read(PAGE, release)
  if (!page) return fetch(event.request, { cache: 'reload' })
  if (state.turnedAway) {
    const asked = askServer(event.request).then((server) => state.turnedAway && server.page)
    const foreignPage = await Promise.race([asked, pause(PATIENCE)]).catch(() => {})
    if (foreignPage) return foreignPage
  }
  state.tabs[event.resultingClientId] = release
  event.waitUntil(watchStart(release))
  return page
}

async function serveFile({ request, clientId }, path) {
  // Frames and workers belong to the latest start.
  const release = state.tabs[clientId] ?? Object.values(state.tabs).at(-1)
  return (await read(path, state.lists[release]?.[path])) ?? fetch(request)
}

async function dropUnusedFiles() {
  const here = await addresses()
  const open = (await self.clients.matchAll()).map(({ id }) => id)
  // The latest may still be on its way to its page, and is not among them then.
  for (const id of Object.keys(state.tabs).slice(0, -1)) if (!open.includes(id)) delete state.tabs[id]
  const used = [arriving, installing, state.current, state.proven, ...Object.values(state.tabs)]
  for (const release of Object.keys(state.lists)) if (!used.includes(release)) delete state.lists[release]
  const marks = new Set(['', ...used, ...Object.values(state.lists).flatMap(Object.values)])
  for (const url of here) if (!marks.has(url.split('?')[1])) await (await store).delete(url)
}

// A new release that does not show in time that it works gives way to the last one that did.

async function watchStart(release) {
  hasAsked = false
  await save()
  await pause(TRIAL)
  const tabs = await self.clients.matchAll()
  // A phone halts an app that is out of sight, through no fault of the release.
  const tab = tabs.find(
    ({ id, visibilityState }) => state.tabs[id] === release && visibilityState === 'visible',
  )
  if (tab && questions.isOnTrial({ release })) {
    state.current = state.proven
    await save()
    await tab.navigate(ROOT)
  }
  // Whatever keeps the app from its home page, the server may have mended it.
  else if (!hasAsked) {
    while (await questions.update({}).catch(() => false));
    await save()
  }
}

// While the app runs, the server's release is fetched. Once nothing of it is missing, the next start gets it.

/** The server's new release while it is fetched, and its files that are not here. */
let arriving
let missing
/** The release of a UI package while its files are written. */
let installing
/** Whether the server has been asked since the latest start. */
let hasAsked

const releaseIn = (html) => /<meta name="release" content="(\w+)"/.exec(html)?.[1]

/** The server's front page. What comes with status 200 may as well be the login of a network on the way. */
async function askServer(address = ROOT) {
  const page = await fetch(address, { cache: 'reload', redirect: 'manual' })
  const html = await page.clone().text()
  const release = page.ok ? releaseIn(html) : undefined
  state.turnedAway = page.type === 'opaqueredirect' || (page.ok && !release && html.trim() !== '')
  return { release, page }
}

async function refreshSettings() {
  const response = await fetch(ROOT + SETTINGS, { cache: 'reload' })
  const isScript = response.headers.get('Content-Type')?.includes('javascript')
  if (response.ok && isScript) await write(SETTINGS, response)
}

const fetchList = async (release) =>
  (await (await fetch(`${ROOT}assets/release-${release}.json`, { cache: 'reload' })).json()).ahead

async function findMissingFiles() {
  hasAsked = true
  await refreshSettings().catch(() => {})
  const { release, page } = await askServer()
  if (!release) throw new Error('The server shows no release')
  arriving = release === state.taken ? undefined : release
  if (arriving) state.lists[release] ??= await fetchList(release)
  await dropUnusedFiles()
  // Known as it is, it may have been edited, or come with other headers.
  if (release === state.current) await write(PAGE, page, release)
  if (!arriving) return []

  const here = await addresses()
  const files = Object.entries(state.lists[release]).filter(
    ([path, hash]) => !here.includes(keyOf(path, hash)),
  )
  if (!files.length) {
    await write(PAGE, page, release)
    state.current = state.taken = release
  }
  return files
}

/** Keeps the first response that is what the hash promises. Others are of another release, or error pages. */
async function keep(path, hash, sources) {
  if (await read(path, hash)) return
  for (const source of sources) {
    const response = await source()
    const content = await response.arrayBuffer()
    const digest = new Uint8Array(await crypto.subtle.digest('SHA-256', content))
    const hex = Array.from(digest, (byte) => byte.toString(16).padStart(2, '0')).join('')
    if (hex.startsWith(hash)) return write(path, new Response(content, { headers: response.headers }), hash)
  }
  throw new Error(`${path} 已损坏`)
}

function download([path, hash]) {
  const load = (cache) => fetch(ROOT + path, { cache, priority: 'low' })
  return keep(path, hash, [() => load('force-cache'), () => load('reload')])
}

// What a page may ask for. Each is told the page's release.

const questions = {
  /** Fetches some of what is missing. Answers whether to ask again. */
  async update({ release }) {
    try {
      const files = await (missing ??= findMissingFiles())
      const some = files.splice(0, AT_ONCE)
      if (!files.length) missing = undefined
      await Promise.all(some.map(download))
      questions.endTrial({ release })
      return some.length > 0
    } catch (error) {
      missing = undefined
      if (error.name !== 'QuotaExceededError' || !arriving) throw error
      // Without room for two releases the next start comes from the server. Without room for one, all do.
      if (release === arriving) state.taken = release
      state.current = state.proven = arriving = undefined
      await dropUnusedFiles()
      return false
    }
  },

  /** A UI package is a release, too. Its files get the headers with which the server sends its own page. */
  async install({ name, html, list, files }) {
    const release = (installing = releaseIn(html))
    state.lists[release] = list.ahead
    const server = await askServer().catch(() => ({}))
    const headers = Object.fromEntries(server.release ? server.page.headers : [])
    const asSent = (content) =>
      new Response(content, { headers: { ...headers, 'content-type': content.type } })
    const kept = files.map(({ path, hash, content }) => keep(path, hash, [() => asSent(content)]))
    await Promise.all(kept)
    await write(PAGE, asSent(new Blob([html], { type: 'text/html; charset=utf-8' })), release)
    installing = undefined
    Object.assign(state, { current: release, taken: server.release ?? state.taken, tried: name })
  },

  async refuse({ name }) {
    state.tried = name
    installing = undefined
    await dropUnusedFiles()
  },

  hasTried: ({ name }) => name === state.tried,
  isOnTrial: ({ release }) => release === state.current && release !== state.proven,
  endTrial: ({ release }) => void (release === state.current && (state.proven = release)),
}

async function reply({ data, source, ports: [port] }) {
  try {
    await restored
    state.tabs[source.id] = data.release
    port.postMessage({ answer: await questions[data.question](data) })
  } catch (error) {
    port.postMessage({ error: error.message })
  }
  await save()
}

self.addEventListener('install', () => self.skipWaiting())
self.addEventListener('activate', (event) => event.waitUntil(self.clients.claim()))
self.addEventListener('message', (event) => event.waitUntil(reply(event)))

// Whatever else shares the app's address, the platform server above all, passes untouched.
self.addEventListener('fetch', (event) => {
  const { request } = event
  if (request.method !== 'GET' || request.headers.has('Range') || !request.url.startsWith(ROOT)) return
  const path = request.url.slice(ROOT.length).replace(/[?#].*/, '')
  // The app must run even when the phone's storage does not work.
  const answer = (serve) => event.respondWith(restored.then(serve).catch(() => fetch(request)))

  if (request.mode === 'navigate' && /^(index\.html)?$/.test(path)) answer(() => serveStart(event))
  else if (path === SETTINGS) answer(async () => (await read(SETTINGS)) ?? fetch(request))
  else if (OWN_FILES.test(path)) answer(() => serveFile(event, path))
})
