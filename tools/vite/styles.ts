import type { Plugin } from 'postcss'

/** The px of an rpx in a column of 360 px, the narrowest of today's phones. */
const SMALLEST = 0.48

/** `24rpx` in a style sheet: 750 is the width of the app's column. */
export const rpx: Plugin = {
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    if (!declaration.value.includes('rpx')) return
    // The browser's zoom narrows the column: text that went by it alone would not grow.
    const grows = /^font(-size)?$/.test(declaration.prop)
    declaration.value = declaration.value.replace(/(-?\d*\.?\d+)rpx\b/g, (_, size) =>
      grows ? `max(${size} * var(--kv-rpx), ${Number(size) * SMALLEST}px)` : `calc(${size} * var(--kv-rpx))`,
    )
  },
}

/** Vant inlines an icon font and names a CDN for it. The app draws its own icons. */
export const withoutVantFont: Plugin = {
  postcssPlugin: 'without-vant-font',
  Once(sheet) {
    sheet.walkAtRules('font-face', (rule) => {
      if (rule.toString().includes('vant-icon')) rule.remove()
    })
    sheet.walkRules(/^\.van-icon-[\w-]+:before$/, (rule) => void rule.remove())
  },
}

/** Vant resets fields and buttons with selectors that would outweigh the app's `:where()` rules. */
export const withoutVantReset: Plugin = {
  postcssPlugin: 'without-vant-reset',
  Once(sheet) {
    if (!sheet.source?.input.file?.includes('/vant/')) return
    sheet.walkRules(/^(input,\s*button,\s*textarea$|a:focus,)/, (rule) => void rule.remove())
  },
}
