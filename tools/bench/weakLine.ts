import type { BenchLine } from '../benchKit'
import { fill, LOGIN } from '../../journeys/helpers/loginSteps'
import { DEMO_PASSWORD } from '../../demo/frame'

const MAX_ROUND_TRIPS = { login: 20, course: 12 }

/** Runs in the page: the ms from a tap until something is there. */
async function timeFrom(button: HTMLElement, selector: string) {
  const frame = () => new Promise((done) => requestAnimationFrame(done))
  const isThere = () => {
    const element = document.querySelector(selector)
    return element instanceof HTMLVideoElement ? element.readyState >= element.HAVE_CURRENT_DATA : element
  }
  const start = performance.now()
  button.click()
  while (!isThere()) await frame()
  return performance.now() - start
}

const ROWS = '.course-box .course-row'

export default (async (bench) => {
  const { login, roundTrip } = await bench.median(async ({ app, goFarAway, roundTrip }) => {
    await app.login(null)
    await app.open(LOGIN)
    goFarAway()
    // What the login needs comes while the learner types.
    await fill(app, { 账号: 'learner', 密码: DEMO_PASSWORD })
    await app.front.getByRole('checkbox', { name: /我已阅读/ }).check()
    await app.settle()
    const login = await app.front.getByRole('button', { name: '登录', exact: true }).evaluate(timeFrom, ROWS)
    return { login, roundTrip: await roundTrip() }
  })
  const { course } = await bench.median(async ({ app, install, goFarAway }) => {
    await install()
    goFarAway()
    return { course: await app.front.locator(ROWS).first().evaluate(timeFrom, 'video') }
  })
  const trips = { login: login / roundTrip, course: course / roundTrip }
  return {
    met: trips.login <= MAX_ROUND_TRIPS.login && trips.course <= MAX_ROUND_TRIPS.course,
    text:
      `On a weak line (400 Kbit/s, a round trip of ${roundTrip.toFixed(0)} ms): from the tap on the login to a filled home page ` +
      `${trips.login.toFixed(1)} round trips (at most ${MAX_ROUND_TRIPS.login}), from the tap on a course to its first frame ` +
      `${trips.course.toFixed(1)} (at most ${MAX_ROUND_TRIPS.course})`,
  }
}) satisfies BenchLine
