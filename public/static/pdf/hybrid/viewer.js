// Draws the PDF whose address the app sends as a message: it holds the file server's key, and an address in the
// query would reach this server's log, and let anybody show a document of theirs here. A double tap enlarges it.

const ZOOM = 2.2
/** Wider canvases cost more memory than old phones grant. */
const MAX_PIXELS_ACROSS = 2000
/** In ms. While pages fly past, none is worth beginning. */
const REST = 100

const TEXTS = parent.document.documentElement.lang.startsWith('en')
  ? { loading: 'Loading…', failed: 'This file cannot be shown' }
  : { loading: '正在加载…', failed: '无法预览该文件' }

const view = document.getElementById('pdf-view')
const statusLine = document.getElementById('status')
const rendererFile = (path) => new URL(`../renderer/${path}`, import.meta.url).href

async function openDocument(address) {
  const url = new URL(address)
  if (!/^https?:$/.test(url.protocol)) throw new Error('Not a web address')
  const { getDocument, GlobalWorkerOptions } = await import(rendererFile('pdf.js'))
  GlobalWorkerOptions.workerSrc = rendererFile('pdf.worker.js')
  return getDocument({
    url: url.href,
    // Chinese documents often name their fonts without embedding them.
    cMapUrl: rendererFile('cmaps/'),
    standardFontDataUrl: rendererFile('standard_fonts/'),
    wasmUrl: rendererFile('wasm/'),
    isEvalSupported: false,
  }).promise
}

const proportionOf = (page) => {
  const { width, height } = page.getViewport({ scale: 1 })
  return `${width} / ${height}`
}

async function draw(pdf, sheet, signal) {
  const page = await pdf.getPage(Number(sheet.dataset.number))
  signal.throwIfAborted()
  const canvas = document.createElement('canvas')
  sheet.replaceChildren(canvas)
  const across = Math.min(view.clientWidth * ZOOM * devicePixelRatio, MAX_PIXELS_ACROSS)
  const viewport = page.getViewport({ scale: across / page.getViewport({ scale: 1 }).width })
  sheet.style.aspectRatio = proportionOf(page)
  Object.assign(canvas, { width: viewport.width, height: viewport.height })
  const rendering = page.render({ canvas, viewport })
  signal.addEventListener('abort', () => rendering.cancel())
  await rendering.promise.finally(() => page.cleanup())
  canvas.dataset.drawn = ''
}

/**
 * Only the pages near the view hold a canvas, so a long manual needs no more memory than a leaflet. They are drawn one
 * at a time, so what is seen waits neither for what is not, nor for what has been passed.
 */
async function showPages(pdf) {
  const aspectRatio = proportionOf(await pdf.getPage(1))
  const waiting = new Set()
  let current, rest

  function offCentre(sheet) {
    const { top, bottom } = sheet.getBoundingClientRect()
    return Math.abs(top + bottom - view.clientHeight)
  }

  async function drawNext() {
    const [sheet] = [...waiting].sort((a, b) => offCentre(a) - offCentre(b))
    if (current || !sheet) return
    waiting.delete(sheet)
    const job = (current = { sheet, passed: new AbortController() })
    await draw(pdf, sheet, job.passed.signal).catch(
      () => job === current && (sheet.textContent = TEXTS.failed),
    )
    if (job !== current) return
    current = undefined
    drawNext()
  }

  function onMove(entries) {
    for (const { target: sheet, isIntersecting } of entries) {
      if (isIntersecting) waiting.add(sheet)
      else {
        waiting.delete(sheet)
        sheet.replaceChildren()
        if (sheet === current?.sheet) {
          current.passed.abort()
          current = undefined
        }
      }
    }
    clearTimeout(rest)
    rest = setTimeout(drawNext, rest ? REST : 0)
  }

  const observer = new IntersectionObserver(onMove, { root: view, rootMargin: '50%' })
  for (let number = 1; number <= pdf.numPages; number++) {
    const sheet = Object.assign(document.createElement('div'), { className: 'page' })
    sheet.dataset.number = number
    sheet.style.aspectRatio = aspectRatio
    observer.observe(view.appendChild(sheet))
  }
}

let zoom = 1
view.addEventListener('dblclick', ({ clientX, clientY }) => {
  const next = zoom === 1 ? ZOOM : 1
  const underFinger = (scrolled, at) => ((scrolled + at) * next) / zoom - at
  const [left, top] = [underFinger(view.scrollLeft, clientX), underFinger(view.scrollTop, clientY)]
  view.style.setProperty('--zoom', next)
  view.scrollTo(left, top)
  zoom = next
})

// Outside the app nothing is shown.
addEventListener('message', ({ source, origin, data }) => {
  if (source !== parent || origin !== location.origin) return
  statusLine.textContent = TEXTS.loading
  openDocument(data)
    .then(showPages)
    .then(
      () => statusLine.remove(),
      () => (statusLine.textContent = TEXTS.failed),
    )
    .finally(() => view.removeAttribute('aria-busy'))
})
