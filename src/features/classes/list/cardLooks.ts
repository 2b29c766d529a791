/*
 * Gives the tag and the button that a class card shows in each state. The table is a `Record` over
 * `CardState`, so a state added there without a look here does not compile. Both parts of a look
 * are optional: `graduated` has a button but no tag, and `unStart` has neither.
 */
import type { Tone } from '@/components'
import type { CardState } from './classCards'

interface CardLook {
  tag?: { text: 'unLearned' | 'learning' | 'canSignUp' | 'auditing' | 'rejected'; tone: Tone }
  button?: {
    text: 'learnNow' | 'continueLearn' | 'signUp' | 'cancelSignUp' | 'continueSignUp'
    type: 'primary' | 'border'
    /**
     * What a tap does, apart from its wording: `reject` shows another text than `canSignUp` but
     * leads to the same `signUp`.
     */
    action: 'study' | 'signUp' | 'cancel'
  }
}

export const CARD_TEXT = 'pages.trainingClass.index.components.card'

export const CARD_LOOKS: Record<CardState, CardLook> = {
  unLearned: {
    tag: { text: 'unLearned', tone: 'gray' },
    button: { text: 'learnNow', type: 'primary', action: 'study' },
  },
  learning: {
    tag: { text: 'learning', tone: 'primary' },
    button: { text: 'continueLearn', type: 'border', action: 'study' },
  },
  canSignUp: {
    tag: { text: 'canSignUp', tone: 'primary' },
    button: { text: 'signUp', type: 'primary', action: 'signUp' },
  },
  auditing: {
    tag: { text: 'auditing', tone: 'orange' },
    button: { text: 'cancelSignUp', type: 'border', action: 'cancel' },
  },
  reject: {
    tag: { text: 'rejected', tone: 'red' },
    button: { text: 'continueSignUp', type: 'border', action: 'signUp' },
  },
  graduated: { button: { text: 'continueLearn', type: 'border', action: 'study' } },
  unStart: {},
}
