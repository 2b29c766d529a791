import type { Allowance } from './stops'

export interface Blemish {
  kind: Allowance | 'text'
  detail: string
}

/** What is visibly wrong with the front page and the overlays. It runs in the browser, so it stands alone. */
export function findBlemishes(): Blemish[] {
  const RAW_KEY = /\b(?:pages?|view|global|components|kv|request|downloadtip)\.[A-Za-z][\w.]+/
  const RAW_VALUE = /\b(?:undefined|NaN|null|Infinity|Invalid Date)\b|\[object \w+\]|\{\w+\}/

  const shown = [...document.body.querySelectorAll<HTMLElement>('*')].filter(
    (element) =>
      !element.closest('section.page:not([data-front])') &&
      element.checkVisibility({ visibilityProperty: true }),
  )
  const blemishes: Blemish[] = []

  for (const element of shown) {
    const tag = `<${element.localName} class="${element.getAttribute('class') ?? ''}">`
    const ownText = [...element.childNodes].map((node) => (node instanceof Text ? node.data : ' ')).join('')
    const labels = ['placeholder', 'aria-label', 'alt'].map((name) => element.getAttribute(name))
    const text = [ownText, ...labels, element instanceof HTMLInputElement ? element.value : ''].join(' ')
    if (RAW_KEY.test(text) || RAW_VALUE.test(text))
      blemishes.push({ kind: 'text', detail: `${tag} ${text.trim()}` })

    // An iPhone zooms in on a field with smaller text, and stays so.
    const typedIn = element.matches('textarea:enabled, input:read-write')
    if (typedIn && parseFloat(getComputedStyle(element).fontSize) < 16)
      blemishes.push({ kind: 'text', detail: `${tag} is a field with text below 16 px` })

    if (element.matches('.kv-empty.failed')) blemishes.push({ kind: 'failure', detail: tag })

    if (element.ariaBusy === 'true') blemishes.push({ kind: 'busy', detail: tag })

    if (element instanceof HTMLImageElement && element.complete && !element.naturalWidth) {
      blemishes.push({ kind: 'broken-picture', detail: `${tag} ${element.src}` })
    }

    // Rows of tabs and swipers scroll sideways on purpose; a page and its main scroller do not.
    if (element.clientHeight > innerHeight / 2 && element.scrollWidth > element.clientWidth + 1) {
      const { overflowY, scrollSnapType } = getComputedStyle(element)
      if (element.matches('section.page') || (/auto|scroll/.test(overflowY) && scrollSnapType === 'none')) {
        blemishes.push({ kind: 'overflow', detail: `${tag} is ${element.scrollWidth} px wide` })
      }
    }
  }
  if (document.documentElement.scrollWidth > innerWidth)
    blemishes.push({ kind: 'overflow', detail: '<html>' })
  return blemishes
}
