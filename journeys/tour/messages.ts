/*
 * Exports the message stops: the list, an empty list for another account and one message's detail.
 */
import { idOf } from '../../demo/frame'
import { stop } from '../harness'

export default [
  stop('/pages/message/index/index'),
  stop('/pages/message/index/index', { name: 'empty', account: 'learner2', query: { isAllReaded: true } }),
  stop('/pages/message/detail/detail', { query: { messageId: idOf('message', 0) } }),
]
