// Draws the PDF at the address in the query parameter `url`. A double tap enlarges it.

const ZOOM = 2.2
/** Wider canvases cost more memory than old phones grant. */
const MAX_PIXELS_ACROSS = 2000

const TEXTS = parent.document.documentElement.lang.startsWith('en')
  ? { loading: 'Loading…', failed: 'This file cannot be shown' }
  : { loading: '正在加载…', failed: '无法预览该文件' }

const view = document.getElementById('pdf-view')
const statusLine = document.getElementById('status')
const rendererFile = (path) => new URL(`../renderer/${path}`, import.meta.url).href

async function openDocument() {
  const url = new URL(new URLSearchParams(location.search).get('url'))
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

async function draw(pdf, number, sheet) {
  const canvas = document.createElement('canvas')
  sheet.replaceChildren(canvas)
  const page = await pdf.getPage(number)
  const across = Math.min(view.clientWidth * ZOOM * devicePixelRatio, MAX_PIXELS_ACROSS)
  const viewport = page.getViewport({ scale: across / page.getViewport({ scale: 1 }).width })
  sheet.style.aspectRatio = proportionOf(page)
  Object.assign(canvas, { width: viewport.width, height: viewport.height })
  await page.render({ canvas, viewport }).promise
  page.cleanup()
  canvas.dataset.drawn = ''
}

/** Only the pages near the view hold a canvas, so a long manual needs no more memory than a leaflet. */
async function showPages(pdf) {
  const aspectRatio = proportionOf(await pdf.getPage(1))
  const onApproach = (entries) => {
    for (const { target: sheet, isIntersecting } of entries) {
      if (!isIntersecting) sheet.replaceChildren()
      else draw(pdf, Number(sheet.dataset.number), sheet).catch(() => (sheet.textContent = TEXTS.failed))
    }
  }
  const observer = new IntersectionObserver(onApproach, { root: view, rootMargin: '50%' })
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

statusLine.textContent = TEXTS.loading
openDocument()
  .then(showPages)
  .then(
    () => statusLine.remove(),
    () => (statusLine.textContent = TEXTS.failed),
  )
  .finally(() => view.removeAttribute('aria-busy'))
