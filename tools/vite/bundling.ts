import type { BuildEnvironmentOptions, Plugin } from 'vite'
import { SCRIPT_END } from '../../src/platform/release/releaseList.ts'

// Every page opens above home, so whatever home needs is always there, and may as well be one file.
// With it come the dialogs on the way there.
const HOME = /\/(HomePage|CourseContent|BrokenPage|ModalLayer|ConsentDialog|AgreementDialog)\.vue/

// All other pages are one file too: whoever has opened one of them, an exam say, has the rest at hand.
const PAGES = /\/src\/(?!locales\/|platform\/(release\/uiPackage|camera\/face(Tracker|Operations))\.ts)/

export const bundling: BuildEnvironmentOptions = {
  // The check in index.html and the README name the same browsers.
  target: ['chrome111', 'edge111', 'safari16.4', 'ios16.4', 'firefox121'],
  reportCompressedSize: false,
  license: { fileName: 'licenses/packages.txt' },
  // Most pages are one file.
  chunkSizeWarningLimit: 1000,
  modulePreload: { polyfill: false, resolveDependencies: (file, others) => [...new Set([...others, file])] },
  rolldownOptions: {
    checks: { pluginTimings: false },
    output: {
      postFooter: SCRIPT_END,
      codeSplitting: {
        groups: [
          { name: 'start', tags: ['$initial'], priority: 2 },
          { name: 'home', test: HOME, priority: 1 },
          { name: 'pages', test: PAGES },
        ],
      },
    },
  },
}

/** Puts the app's own loader in the place of the one that Vite wraps around every `import()`. */
export function codeLoader(): Plugin {
  return {
    name: 'code-loader',
    enforce: 'pre',
    load: {
      filter: { id: /^\0vite\/preload-helper/ },
      handler: () => `export { importCode as __vitePreload } from '@/platform/release/codeFiles'`,
    },
  }
}

/** The animation player has an `eval` that the app never reaches. A direct one would keep all names in its file long. */
export function withoutDirectEval(): Plugin {
  return {
    name: 'without-direct-eval',
    transform: {
      filter: { id: /\/node_modules\/svga\// },
      handler: (code) => ({ code: code.replace(/\beval\(/g, '(0,eval)('), map: null }),
    },
  }
}
