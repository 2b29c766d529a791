/*
 * Checks which cards a class gives for its raw fields, and in what order sorting puts them.
 */
import { expect, test } from 'vitest'
import type { TrainingClassItem } from '@/api/classes'
import { classCards, sortCards } from './classCards'

const item = (fields: Partial<TrainingClassItem>) => ({ ClassId: '1', ClassName: '', Manager: 1, ...fields })
/**
 * The state is a string here and a number in the auditing case below, since `classCards` has to
 * accept both.
 */
const approved = { SignupState: '2', IsOpenClass: true, StudyProgress: 0 }

// The year 2999 keeps a class ahead of the clock, so that it gives two cards at once.
test.each<[Partial<TrainingClassItem>, string[]]>([
  [approved, ['unLearned']],
  [{ ...approved, BeginTime: '2999-01-01T08:00:00' }, ['unLearned', 'unStart']],
  [{ IsAppoint: true, IsOpenClass: true, StudyProgress: 0.2 }, ['learning']],
  [{ ...approved, IsOpenClass: false }, []],
  [{ ...approved, StudyProgress: 1, IsGraduation: true }, ['graduated']],
  [{ SignupState: 1, IsOpenClass: true }, ['auditing']],
])('an own class %j gives the cards %j', (fields, states) => {
  expect(classCards({ mine: [item(fields)], offered: [] }).map(({ cardState }) => cardState)).toEqual(states)
})

test('offered classes are open or rejected, and anything else gives no card', () => {
  const offered = [3, undefined, 0, '', 1].map((State) => item({ State }))
  const states = classCards({ mine: [], offered }).map(({ cardState }) => cardState)
  // The cards follow the order of the states, not of the input: the 3 came first, but its `reject`
  // ends up last. The 1 gives nothing.
  expect(states).toEqual(['canSignUp', 'canSignUp', 'canSignUp', 'reject'])
})

test('the tapped field sorts, the former one breaks ties, and offered classes go by their sign-up period', () => {
  const cards = classCards({
    mine: [
      item({ ...approved, ClassId: 'early', BeginTime: '2020-01-01', EndTime: '2020-06-01' }),
      item({ ...approved, ClassId: 'late', BeginTime: '2020-02-01', EndTime: '2020-06-01' }),
    ],
    offered: [item({ ClassId: 'offered', EndTime: '2021-01-01', SignupEndTime: '2020-03-01' })],
  })
  const sorted = sortCards(cards, [
    ['EndTime', 'ASC'],
    ['BeginTime', 'DESC'],
  ])
  // The offered class counts by its sign-up end in March 2020, not by its own end in 2021, so it
  // leads. The other two tie on their end, and the descending begin puts `late` before `early`.
  expect(sorted.map(({ ClassId }) => ClassId)).toEqual(['offered', 'late', 'early'])
})
