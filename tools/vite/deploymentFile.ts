import type { Plugin } from 'vite'
import { webSetting } from '../../src/core/settings/builtIn.ts'

/** Writes the deployment file of the web build, from the same source as the built-in settings. */
export function deploymentFile(): Plugin {
  return {
    name: 'deployment-file',
    generateBundle() {
      const setting = JSON.stringify(webSetting(this.environment.config.env), null, 2)
      this.emitFile({
        type: 'asset',
        fileName: 'static/config/web.js',
        source: `window.setting = ${setting}\n`,
      })
    },
  }
}
