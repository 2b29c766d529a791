import { buildSetting, phoneSetting } from './builtIn'
import type { DeploymentSetting, Setting } from './types'

/** Published by static/config/index.js in the web build. */
const deploymentFile = (globalThis as { setting?: DeploymentSetting }).setting

function freeze<Value>(value: Value): Value {
  if (value && typeof value === 'object') Object.values(Object.freeze(value)).forEach(freeze)
  return value
}

/** The web build: the user logs in against the deployment itself. */
export const isLocalDeployment = deploymentFile !== undefined

export const setting: Readonly<Setting> = freeze({
  ...buildSetting(import.meta.env),
  ...(deploymentFile ?? phoneSetting(import.meta.env)),
})
