/*
 * Starts the app: registers the features' routes, sets up input handling, restores the language,
 * mounts the root component and then starts the pages. The order matters, as the routes and
 * language must be in place before anything is shown.
 */
import './styles/tokens.css'
import './styles/base.css'
import './styles/tones.css'
import { createApp } from 'vue'
import {
  keepAppOnPhone,
  modules,
  registerRoutes,
  removeIf,
  restoreLanguage,
  startPages,
  type Routes,
} from '@/core'
import { enableMouseGestures, guardDoubleTaps, markKeyboardUse, watchForeground } from '@/platform'
import App from './App.vue'

/**
 * Vite collects these at build time, so a new feature folder with a `routes.ts` joins without
 * being listed here.
 */
const features = import.meta.glob<Routes>('./features/*/routes.ts', { eager: true, import: 'default' })

async function start() {
  // index.html need not fetch this script again.
  window.onload = null
  registerRoutes(Object.values(features))
  enableMouseGestures()
  guardDoubleTaps()
  markKeyboardUse()
  await restoreLanguage()
  createApp(App).directive('modules', modules).directive('removeIf', removeIf).mount('#app')
  watchForeground()
  keepAppOnPhone()
  await startPages()
}

void start()
