/*
 * Draws the pictures for questions as SVG: safety signs on a shared white plate and a pressure
 * gauge. Each is handed to `drawing` with a title, a size and a function that returns the markup.
 * Later shapes cover earlier ones, so the order of the strings matters.
 */
import { drawing, emoji } from '../pictures'

const SIZE: [number, number] = [240, 240]
const PLATE = '<rect width="240" height="240" rx="24" fill="#fff"/>'
/**
 * The flood is black by default and is kept only where the piece is opaque, which turns a coloured
 * emoji into its silhouette.
 */
const black = (piece: string) =>
  `<filter id="ink"><feFlood/><feComposite in2="SourceAlpha" operator="in"/></filter><g filter="url(#ink)">${piece}</g>`

const warning = (symbol: string) =>
  PLATE +
  '<path d="M120 26 222 208H18Z" fill="#ffd21f" stroke="#111" stroke-width="12" stroke-linejoin="round"/>' +
  symbol

/**
 * The ring and its bar come last so that they cross over the flame.
 */
export const noFireSign = drawing(
  '禁止标志',
  SIZE,
  () =>
    PLATE +
    '<path d="M120 50c6 26 30 32 26 60 8-4 12-12 13-20 24 40 10 92-39 92s-62-48-42-82c2 10 8 17 14 20-6-30 20-44 28-70Z"/>' +
    '<path d="M120 128c22 22 22 46 0 46s-22-24 0-46Z" fill="#fff"/>' +
    '<g fill="none" stroke="#d9232e" stroke-width="18"><circle cx="120" cy="120" r="98"/><path d="M51 51 189 189"/></g>',
)

export const shockSign = drawing('警告标志一', SIZE, () => warning(black(emoji('high-voltage', 72, 94, 96))))

export const toxicSign = drawing('警告标志二', SIZE, () =>
  warning(emoji('skull-and-crossbones', 76, 106, 88)),
)

export const helmetSign = drawing(
  '指令标志',
  SIZE,
  () =>
    PLATE +
    '<circle cx="120" cy="120" r="106" fill="#1460b8"/>' +
    '<path d="M68 116a52 56 0 0 1 104 0h14v12H54v-12ZM80 136h80a40 48 0 0 1-80 0Z" fill="#fff"/>',
)

/** A dial from 0 to 1.6 MPa whose needle stands at 0.6. */
export const gauge = drawing('压力表', SIZE, () => {
  // The scale sweeps 270 degrees, with its middle at the top: 0 gives -135, 8 gives 0, 16 gives
  // 135, and the needle's 6 gives -33.75.
  const angleOf = (tenths: number) => (tenths / 16) * 270 - 135
  // Seventeen ticks, because both 0 and 16 have one.
  const scale = Array.from({ length: 17 }, (_, tenths) => {
    const angle = angleOf(tenths)
    const tick = `<path d="M120 22v${tenths % 2 ? 6 : 12}" stroke="#222" stroke-width="2"/>`
    // Labels only every fourth tick, from 0 to 1.6 in steps of 0.4. Turning the text back by the
    // same angle keeps the digits upright.
    const label =
      tenths % 4 ? '' : `<text x="120" y="56" transform="rotate(${-angle} 120 51)">${tenths / 10}</text>`
    return `<g transform="rotate(${angle} 120 120)">${tick}${label}</g>`
  })
  // The hub is drawn last to cover the foot of the needle.
  return (
    '<circle cx="120" cy="120" r="110" fill="#fff" stroke="#8d99a8" stroke-width="12"/>' +
    `<g font-size="16" text-anchor="middle">${scale.join('')}<text x="120" y="196">MPa</text></g>` +
    `<path d="M120 36l5 100h-10Z" fill="#d9232e" transform="rotate(${angleOf(6)} 120 120)"/>` +
    '<circle cx="120" cy="120" r="8" fill="#222"/>'
  )
})
