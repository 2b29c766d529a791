import './history'
import './statistics'

export { setIslandSetting } from './map'
export {
  cellIdOf,
  coursesUnder,
  matrices,
  matrixOf,
  nodeIdOf,
  pointsUnder,
  TEMPLATE_ID,
  type Matrix,
} from './model'
export { OPEN_PRACTICE_ID, PAST_PRACTICE_ID, PAST_TEST_ID } from './practice'
export { courseRecords, courseStateOf, hasPassed, matricesOf, standingIn } from './progress'
export { PAST_SIMULATION_ID } from './simulations'
