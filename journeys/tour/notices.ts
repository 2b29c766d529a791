/*
 * Exports the stops for the notice list and one notice's detail.
 */
import { noticeId } from '../../demo/notices'
import { stop } from '../harness'

export default [
  stop('/pages/information/message/message'),
  stop('/pages/information/messageDet/messageDet', { query: { noticeId: noticeId('winter') } }),
]
