import type { BrowserContextOptions, LaunchOptions } from '@playwright/test'
import { findBrowser } from './browser'

const [width = 390, height = 844] = process.env.SIZE?.split('x').map(Number) ?? []

export const phone = {
  viewport: { width, height },
  deviceScaleFactor: Number(process.env.SCALE) || 1,
  isMobile: true,
  hasTouch: true,
  locale: 'zh-CN',
  userAgent:
    'Mozilla/5.0 (Linux; Android 14) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/130.0.0.0 Mobile Safari/537.36',
  reducedMotion: 'reduce',
} satisfies BrowserContextOptions

const UNWANTED_FEATURES = [
  // The browser's own interface, which it would otherwise load anew for each test: half of a short test's work.
  'WebUIOmniboxPopup,WebUIOmniboxAimPopup,WebUIOmniboxFullPopup,InitialWebUI,WebUIReloadButton',
  'PreloadTopChromeWebUI,SpareRendererForSitePerProcess,RenderDocument',
  // This list replaces Playwright's, so it repeats what matters of that.
  'AvoidUnnecessaryBeforeUnloadCheckSync,DestroyProfileOnBrowserClose,HttpsUpgrades,PaintHolding',
  'AvoidCorsURLLoaderRestartOnRedirect,ThirdPartyStoragePartitioning,MediaRouter,OptimizationHints,Translate',
]

export const launchOptions = (...flags: string[]): LaunchOptions => ({
  executablePath: findBrowser(),
  args: [
    '--use-fake-device-for-media-stream',
    '--use-fake-ui-for-media-stream',
    '--disable-gpu',
    `--disable-features=${UNWANTED_FEATURES.join()}`,
    ...flags,
  ],
})
