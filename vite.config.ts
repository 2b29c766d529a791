/*
 * Sets up the build and the tests in one place. Both test projects extend the root settings, so
 * they share its alias, plugins and time limits, and the plugins' configResolved steps run for
 * tests too. The projects split by folder: src runs in happy-dom, demo and tools without a browser
 * environment.
 */
import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vitest/config'
import { bundling, codeLoader, withoutDirectEval } from './tools/vite/bundling.ts'
import { demoSettings } from './tools/vite/demoSettings.ts'
import { deploymentFile } from './tools/vite/deploymentFile.ts'
import { faceModels } from './tools/vite/faceModels.ts'
import { icons } from './tools/vite/icons.ts'
import { pdfRenderer } from './tools/vite/pdfRenderer.ts'
import { pictures } from './tools/vite/pictures.ts'
import { release } from './tools/vite/release.ts'
import { rpx, withoutVantFont, withoutVantReset } from './tools/vite/styles.ts'

/**
 * The relative base lets the built app be served from a subfolder. With isolate off, app test
 * files share globals, so the setup file has to clear storage, timers and mocks after each.
 */
export default defineConfig({
  base: './',
  cacheDir: '.cache/vite',
  plugins: [
    vue({ features: { optionsAPI: false } }),
    demoSettings(),
    codeLoader(),
    withoutDirectEval(),
    icons(),
    deploymentFile(),
    pictures(),
    faceModels(),
    pdfRenderer(),
    release(),
  ],
  resolve: { alias: { '@': fileURLToPath(new URL('src', import.meta.url)) } },
  css: { postcss: { plugins: [rpx, withoutVantFont, withoutVantReset] } },
  build: bundling,
  test: {
    // A limit ends a test that hangs. It does not time a slow machine.
    testTimeout: 60_000,
    hookTimeout: 60_000,
    projects: [
      {
        extends: true,
        test: {
          name: 'app',
          include: ['src/**/*.test.ts'],
          environment: 'happy-dom',
          isolate: false,
          setupFiles: ['tools/vite/tidyAfterTests.ts'],
          server: { deps: { inline: ['vant'] } },
        },
      },
      { extends: true, test: { name: 'node', include: ['{demo,tools}/**/*.test.ts'] } },
    ],
  },
})
