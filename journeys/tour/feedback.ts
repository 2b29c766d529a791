/*
 * Exports the feedback stops, with the last tab as a step.
 */
import { stop } from '../harness'

export default [
  stop('/pages/personal/feedback/my/my', {
    steps: { system: (app) => app.front.getByRole('tab').last().tap() },
  }),
  stop('/pages/personal/feedback/system/system'),
]
