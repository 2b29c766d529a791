import { action } from './operator'
import { store } from './store'

const patch = store<Record<string, unknown>>(() => ({}))

/** Changes keys of the web build's settings file, from the next load of the app on. */
export const patchWebSettings = action('patchWebSettings', (settings: Record<string, unknown>) => {
  Object.assign(patch(), settings)
})

export const withPatch = (settingsFile: string) =>
  `${settingsFile}\n;Object.assign(window.setting, ${JSON.stringify(patch())})\n`
