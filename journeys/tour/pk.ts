/*
 * Exports the stops for the battle pages: lobby, matching, a running battle, results, practice,
 * rules and records. Set-up works directly on the demo's groups, periods and clock, and past
 * battles are looked up by their outcome for the learner. Where a second player is needed,
 * learner2 takes that part.
 */
import { day, MINUTE, moveClock } from '../../demo/frame/clock'
import { battlesOf, outcomeOf, sideOf } from '../../demo/pk/bouts'
import { Group, groups } from '../../demo/pk/group'
import { setPkComputer } from '../../demo/pk/lobby'
import { changePkPeriod } from '../../demo/pk/periods'
import { account } from '../../demo/stores'
import { pkApi, type PkResultState } from '../../src/api/pk'
import { stop, type App } from '../harness'

/**
 * Returns the first battle that ended this way from the learner's side. The demo data must contain
 * a win and a loss, or reading the id from the result throws.
 */
const pastBattle = (outcome: PkResultState) =>
  battlesOf(account('learner')).find((bout) => outcomeOf(bout, account('learner')) === outcome)!

/**
 * Both players arrive before the rival answers question 0 with A, so the learner enters a battle
 * where the rival has already moved.
 */
function battleWithRivalAhead() {
  const [me, rival] = [account('learner'), account('learner2')]
  const group = groups.add(new Group([me, rival]))
  group.arrive(me)
  group.arrive(rival)
  group.answer(rival, 0, 'A')
  return { groupId: group.id }
}

const choose = (app: App) => app.front.locator('.option > button').nth(1).tap()

export default [
  stop('/pages/userPk/index/index'),
  stop('/pages/userPk/index/index', { name: 'newcomer', account: 'limited', query: { tab: true } }),
  stop('/pages/userPk/index/index', {
    name: 'no-period',
    // The comma expression makes the change first and then yields empty parameters. The end date
    // of day(-1) leaves the period already over.
    query: () => (changePkPeriod({ DateEnd: day(-1) }), {}),
  }),
  stop('/pages/userPk/random/match', {
    // With the computer opponent off, the match stays open until learner2 joins in the step below.
    query: () => (setPkComputer(false), {}),
    steps: {
      async matched(app, demo) {
        await demo.as('learner2').call(pkApi.JoinPk, { Mode: 'Normal' })
        await app.front.locator('.emphasised').waitFor()
      },
    },
  }),
  stop('/pages/userPk/random/compete', {
    query: battleWithRivalAhead,
    steps: { chosen: choose, revealed: (app) => app.front.locator('.submit').tap() },
  }),
  stop('/pages/userPk/random/result', { name: 'win', query: () => ({ groupId: pastBattle('Win').id }) }),
  stop('/pages/userPk/random/result', { name: 'lose', query: () => ({ groupId: pastBattle('Lose').id }) }),
  stop('/pages/userPk/practice/practice', {
    steps: {
      async result(app) {
        await choose(app)
        await app.front.locator('.submit').tap()
        // The answer has to settle before the clock jumps two minutes ahead; the cup is awaited
        // after that jump.
        await app.settle()
        moveClock(2 * MINUTE)
        await app.front.locator('.cup').waitFor()
      },
    },
  }),
  stop('/pages/userPk/result/result', {
    // The result page wants the learner's own record id, not the id of the group as the random
    // result page does.
    query: () => ({ workId: sideOf(pastBattle('Win'), account('learner'))!.recordId }),
  }),
  stop('/pages/userPk/rule/rule'),
  stop('/pages/userPk/record/record'),
  stop('/pages/userPk/stones/index/index'),
]
