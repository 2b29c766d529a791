import type { BuildEnvironmentOptions } from 'vite'

const SHARED = /src\/(api|components|core|platform)\/|~icons\//

// Every page opens above home, so whatever home needs is always there, and may as well be one file.
const HOME = /\/(HomePage|CourseContent|ModalLayer)\.vue/

export const bundling: BuildEnvironmentOptions = {
  reportCompressedSize: false,
  // The face tracker is one large file, and only a face check fetches it.
  chunkSizeWarningLimit: 2000,
  modulePreload: { polyfill: false },
  rolldownOptions: {
    // The animation player holds an `eval` for use without a worker, which the app never asks for.
    checks: { eval: false, pluginTimings: false },
    output: {
      // The first download lists every file of every page, so their names are kept short.
      chunkFileNames: 'assets/[hash:7].js',
      assetFileNames: 'assets/[hash:7][extname]',
      codeSplitting: {
        // Left alone, the pieces that most pages share become a hundred tiny files, each with a round trip.
        groups: [
          { name: 'start', tags: ['$initial'], priority: 2 },
          { name: 'home', test: HOME, priority: 1 },
          { name: 'shared', test: SHARED, minShareCount: 12 },
        ],
      },
    },
  },
}
