/*
 * Turns the learner's own classes and the offered ones into cards, and sorts them. `classCards`
 * goes through the states in display order, takes the list that each state draws on, and tags a
 * copy of every class that passes the state's test. The tag later decides which period `cardTime`
 * reads, so sorting needs cards rather than plain classes.
 */
import { SignupState, type TrainingClassItem } from '@/api/classes'
import type { SortKey } from '@/components'
import { dayjs, serverNow } from '@/core'
import { compareTimes } from '../compareTimes'

/** In the order in which the list shows them. */
export const CARD_STATES = [
  'unLearned',
  'learning',
  'canSignUp',
  'auditing',
  'reject',
  'graduated',
  'unStart',
] as const
export type CardState = (typeof CARD_STATES)[number]

export interface ClassCardInfo extends TrainingClassItem {
  cardState: CardState
}

export interface ClassLists {
  mine: TrainingClassItem[]
  /** Those open for sign-up. */
  offered: TrainingClassItem[]
}

export type TimeField = 'BeginTime' | 'EndTime'
type Test = (item: TrainingClassItem) => unknown

export const isSignUpState = (state: CardState) => state === 'canSignUp' || state === 'reject'

/**
 * False without a time, so a class with no beginning is not held to be ahead.
 */
export const isAhead = (time?: string) => !!time && dayjs(serverNow()).isBefore(time)

/** Each state has its own test, so one class can give several cards, or none. */
export function classCards(lists: ClassLists, isOver: Test = (item) => item.IsGraduation): ClassCardInfo[] {
  // Being approved or appointed is enough, but the class must also be open and not over. `isOver`
  // affects only these study states: with a laxer one, a graduated class can give a `learning`
  // card beside its `graduated` one.
  const studies: Test = (item) =>
    (Number(item.SignupState) === SignupState.Approved || item.IsAppoint) && item.IsOpenClass && !isOver(item)
  const tests: Record<CardState, Test> = {
    // Missing progress becomes NaN, which is falsy, so the class counts as not begun; `NaN > 0`
    // keeps it out of `learning`.
    unLearned: (item) => studies(item) && !Number(item.StudyProgress),
    learning: (item) => studies(item) && Number(item.StudyProgress) > 0,
    canSignUp: (item) => !item.State,
    auditing: (item) => Number(item.SignupState) === SignupState.Auditing,
    reject: (item) => Number(item.State) === SignupState.Rejected,
    graduated: (item) => item.IsGraduation,
    unStart: (item) => isAhead(item.BeginTime),
  }
  return CARD_STATES.flatMap((cardState) =>
    (isSignUpState(cardState) ? lists.offered : lists.mine)
      .filter(tests[cardState])
      .map((item) => ({ ...item, cardState })),
  )
}

/** The period that a card shows and is sorted by. */
export const cardTime = (card: ClassCardInfo, field: TimeField) =>
  isSignUpState(card.cardState) ? card[`Signup${field}`] : card[field]

/**
 * The first key with a nonzero comparison decides, and later keys are asked only on a tie. The
 * given array keeps its order.
 */
export const sortCards = (cards: ClassCardInfo[], keys: SortKey<TimeField>[]) =>
  [...cards].sort((a, b) =>
    keys.reduce(
      (order, [field, direction]) => order || compareTimes(cardTime(a, field), cardTime(b, field), direction),
      0,
    ),
  )
