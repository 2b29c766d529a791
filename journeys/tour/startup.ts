/*
 * Exports the start-up stops: the main entry for a newcomer and the maintenance page, with
 * maintenance begun first.
 */
import { beginMaintenance } from '../../demo/startup'
import { stop } from '../harness'

export default [
  stop('/pages/app/main', { account: 'newcomer', allow: ['no-back'] }),
  stop('/pages/app/onupdate/onupdate', {
    query: () => {
      beginMaintenance('今天 22:00', '明天 02:00')
      return {}
    },
    allow: ['no-back'],
  }),
]
