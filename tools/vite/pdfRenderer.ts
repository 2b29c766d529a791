import { cpSync, existsSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'

// The legacy build also runs on phones that no longer get browser updates. The scripts lose their ".mjs",
// which many web servers do not serve as JavaScript. The manifest goes last, and marks a complete copy.
const COPIES = {
  'legacy/build/pdf.min.mjs': 'pdf.js',
  'legacy/build/pdf.worker.min.mjs': 'pdf.worker.js',
  cmaps: 'cmaps',
  standard_fonts: 'standard_fonts',
  wasm: 'wasm',
  LICENSE: 'LICENSE',
  'package.json': 'package.json',
}

function manifestIn(folder: string) {
  const file = join(folder, 'package.json')
  return existsSync(file) && readFileSync(file, 'utf8')
}

/** Puts the PDF renderer and its character maps beside the viewer page, so that the app serves them itself. */
export function pdfRenderer(): Plugin {
  return {
    name: 'pdf-renderer',
    configResolved({ root }) {
      const source = join(root, 'node_modules/pdfjs-dist')
      const folder = join(root, 'public/static/pdf/renderer')
      if (manifestIn(folder) === manifestIn(source)) return
      for (const [from, to] of Object.entries(COPIES))
        cpSync(join(source, from), join(folder, to), { recursive: true, dereference: true })
    },
  }
}
