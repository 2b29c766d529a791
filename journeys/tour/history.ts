/*
 * Exports the learning history stop, with its tooltip opened.
 */
import { stop } from '../harness'

export default [
  stop('/pages/learningHistory/index', { steps: { tip: (app) => app.front.locator('.kv-tooltip').tap() } }),
]
