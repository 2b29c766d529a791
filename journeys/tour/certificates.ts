/*
 * Stops at the certificate pages. The form is visited twice, once empty with its date picker open
 * and once with the id of an existing certificate to fill it.
 */
import { certificateIdOf } from '../../demo/certificates'
import { stop } from '../harness'

export default [
  stop('/pages/personal/certificate/list/index', {
    steps: { audit: (app) => app.front.getByRole('tab').last().tap() },
  }),
  stop('/pages/personal/certificate/add/index', { steps: { date: (app) => app.tap('复审时间') } }),
  stop('/pages/personal/certificate/add/index', {
    name: 'returned',
    query: { Id: certificateIdOf('熔化焊接与热切割作业') },
  }),
  stop('/pages/personal/certificate/detail/index', { query: { Id: certificateIdOf('危险化学品安全作业') } }),
]
