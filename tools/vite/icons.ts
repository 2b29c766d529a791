/*
 * Turns an icon import into a virtual module: resolveId claims the id with a leading NUL, and load
 * reads the SVG file and returns a Vue component that holds its inner markup.
 */
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import type { Plugin } from 'vite'

const PREFIX = '~icons/'
const resolve = createRequire(import.meta.url).resolve

/** `import IconStar from '~icons/star-fill'`: a Phosphor glyph as a component, 1em in the text's colour. */
export function icons(): Plugin {
  return {
    name: 'icons',
    resolveId: { filter: { id: /^~icons\// }, handler: (id) => `\0${id}` },
    load: {
      filter: { id: new RegExp(`^\0${PREFIX}`) },
      handler(id) {
        // The extra 1 skips the NUL from resolveId: '\0~icons/star-fill' leaves 'star-fill'.
        const name = id.slice(PREFIX.length + 1)
        // The suffix picks the folder but stays in the file name: 'star-fill' comes from fill,
        // 'star' from regular.
        const weight = /-(thin|light|bold|fill|duotone)$/.exec(name)?.[1] ?? 'regular'
        const svg = readFileSync(resolve(`@phosphor-icons/core/assets/${weight}/${name}.svg`), 'utf8')
        const attributes = {
          class: 'kv-icon',
          viewBox: '0 0 256 256',
          'aria-hidden': true,
          innerHTML: svg.replace(/<\/?svg[^>]*>/g, ''),
        }
        const code = `import { h } from 'vue'\nexport default () => h('svg', ${JSON.stringify(attributes)})`
        return { code, moduleSideEffects: false }
      },
    },
  }
}
