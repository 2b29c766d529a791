export { gate, serve, servePublic, type Call, type PublicCall } from './api'
export { appFiles, SUB_FOLDER } from './appFiles'
export {
  dateText,
  day,
  DAY,
  dayNumber,
  fromNow,
  HOUR,
  isPast,
  MINUTE,
  mondayOf,
  now,
  SECOND,
  timeOf,
} from './clock'
export { addressesFor, CLIENT_ID, DEMO_PASSWORD, type Addresses } from './environment'
export { serveFiles, verifyValueOf, type FileCall } from './fileServer'
export { idOf, newId } from './ids'
export { containing, listOf } from './list'
export { serveLogin } from './loginService'
export { action, awaitAudit, passAudits } from './operator'
export { seededRandom } from './random'
export { refuse } from './refusal'
export { site } from './site'
export { rows, store, table } from './store'
export { patchWebSettings } from './webSettings'
