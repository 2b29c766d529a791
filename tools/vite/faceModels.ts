import { copyFileSync, mkdirSync, statSync } from 'node:fs'
import { basename, join } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { Plugin } from 'vite'

const FILES = [
  ...['blazeface', 'facemesh'].flatMap((model) =>
    ['json', 'bin'].map((ending) => `@vladmandic/human/models/${model}.${ending}`),
  ),
  ...['', '-simd', '-threaded-simd'].map(
    (flavour) => `@tensorflow/tfjs-backend-wasm/dist/tfjs-backend-wasm${flavour}.wasm`,
  ),
]

const OPERATIONS = fileURLToPath(new URL('../../src/platform/camera/faceOperations.ts', import.meta.url))

const changed = (file: string) => statSync(file, { throwIfNoEntry: false })?.mtimeMs ?? -1

/**
 * Puts the face models and their runtime into the public folder, so that the app serves them itself, and bundles
 * the models' own operations only.
 */
export function faceModels(): Plugin {
  return {
    name: 'face-models',
    config: () => ({
      resolve: { alias: { '@tensorflow/tfjs-core/dist/ops/ops_for_converter': OPERATIONS } },
    }),
    configResolved({ root }) {
      const folder = join(root, 'public/static/face')
      mkdirSync(folder, { recursive: true })
      for (const file of FILES) {
        const [source, copy] = [join(root, 'node_modules', file), join(folder, basename(file))]
        if (changed(copy) < changed(source)) copyFileSync(source, copy)
      }
    },
  }
}
