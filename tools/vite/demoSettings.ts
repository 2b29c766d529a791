import type { Plugin } from 'vite'
import { buildSettings } from '../../demo/frame/buildSettings.ts'

/** Keeps an operator's settings out of the demo build and the unit tests. */
export function demoSettings(): Plugin {
  return {
    name: 'demo-settings',
    config(_, { mode }) {
      if (mode === 'production') return
      Object.assign(process.env, buildSettings)
      return { envDir: false }
    },
  }
}
