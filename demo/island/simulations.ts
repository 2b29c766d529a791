/*
 * Generates the finished simulation results that the history and the rankings read. Each user's
 * figures come from a generator seeded with the user id, so they repeat on every run, and all
 * belong to the first matrix.
 */
import { day, idOf, seededRandom, table } from '../frame'
import { account, type Person } from '../stores'
import { TEMPLATE_ID, type Matrix } from './model'
import { veterans } from './progress'

const DRILLS = ['冷态开车', '正常停车', '原油中断事故处理', '加热炉熄火事故处理']

export const PAST_SIMULATION_ID = idOf('island', 'past simulation')

export const drillsOf = (matrix: Matrix) => (matrix.TemplateId === TEMPLATE_ID ? DRILLS : [])

function simulationOf({ UserId }: Person, id: string) {
  const random = seededRandom('island simulation', UserId)
  // Time is drawn before score for each drill, and that order fixes the figures. Halving the whole
  // number allows half points: 131 becomes 65.5.
  const items = DRILLS.map((Name) => ({
    ItemId: idOf('island', 'drill', Name),
    Name,
    TrainTime: random.int(300, 1500),
    Score: random.int(130, 200) / 2,
  }))
  // The total time is the sum of the drills, the score their plain mean.
  return {
    id,
    userId: UserId,
    templateId: TEMPLATE_ID,
    startTime: day(-9, '14:00'),
    items,
    seconds: items.reduce((sum, { TrainTime }) => sum + TrainTime, 0),
    score: items.reduce((sum, { Score }) => sum + Score, 0) / items.length,
  }
}

/** Simulations run on a computer, so the app only ever sees these. */
export const simulations = table<ReturnType<typeof simulationOf>>('id', () => [
  simulationOf(account('learner'), PAST_SIMULATION_ID),
  ...veterans()
    .slice(0, 6)
    .map((user) => simulationOf(user, idOf('island', 'simulation', user.UserId))),
])
