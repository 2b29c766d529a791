import { enrolments } from '../demo/classes/model'
import { account } from '../demo/stores'
import { trainingClassApi } from '../src/api/classes'
import type { Endpoint } from '../src/api/endpoint'
import { expect, test, type App, type Demo } from './harness'

interface CostlyWrite {
  endpoint: Pick<Endpoint, 'path'>
  /** Opens the page and fills in what is to be sent. */
  prepare(app: App, demo: Demo): Promise<unknown>
  /** The buttons that send it, one after the other. */
  send: (string | RegExp)[]
  /** How many the server has of what it makes. */
  count(): number
}

const CASES: Record<string, CostlyWrite> = {
  'a sign-up for a class': {
    endpoint: trainingClassApi.SignupTrainingClass,
    prepare: (app) => app.open('/pages/trainingClass/index/index'),
    send: ['立即报名'],
    count: () => enrolments.filter(({ userId }) => userId === account('learner').UserId).length,
  },
}

for (const [name, { endpoint, prepare, send, count }] of Object.entries(CASES)) {
  test(`${name} whose reply is lost is there once, though the learner tries again`, async ({ app, demo }) => {
    await prepare(app, demo)
    const before = count()
    demo.fail(endpoint.path, 'lose-reply')
    for (const button of send) await app.tap(button)
    await expect.poll(count).toBe(before + 1)

    // The page may have gone on by itself; otherwise it still offers what has been done.
    await app.settle()
    for (const button of send) {
      const offered = app.front
        .or(app.dialog)
        .last()
        .getByRole('button', { name: button, exact: true })
        .first()
      if (await offered.isVisible()) await offered.tap()
    }
    await app.settle()
    expect(count()).toBe(before + 1)
  })
}
