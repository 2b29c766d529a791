// All that `npm test` checks. It goes on after a failure, so that one run shows everything.
import { existsSync, readFileSync, rmSync } from 'node:fs'
import { ensureBrowser } from '../journeys/harness/browser'
import { build, check, run } from './run'

const total = { passed: 0, failed: 0 }
const count = (succeeded: boolean) => void total[succeeded ? 'passed' : 'failed']++

/** Adds the counts of a runner's JSON report. A runner that fails outside its tests counts as one failure. */
async function suite<Report>(
  file: string,
  start: () => Promise<boolean>,
  read: (report: Report) => number[],
) {
  rmSync(file, { force: true })
  const succeeded = await start()
  const [passed = 0, failed = 0] = existsSync(file) ? read(JSON.parse(readFileSync(file, 'utf8'))) : []
  total.passed += passed
  total.failed += succeeded ? failed : Math.max(failed, 1)
}

/** Beside the journeys, which would time out if they had to share the machine evenly. */
const checkAside = (name: string, command: string) => check(name, `nice -n 19 ${command}`)

const unitTests = () =>
  suite<{ numPassedTests: number; numFailedTests: number }>(
    '.cache/unit.json',
    () =>
      checkAside(
        'unit tests',
        'vitest run --reporter=dot --reporter=json --outputFile.json=.cache/unit.json',
      ),
    (report) => [report.numPassedTests, report.numFailedTests],
  )

const journeys = () =>
  suite<{ stats: { expected: number; flaky: number; unexpected: number } }>(
    '.cache/journeys.json',
    () => run('playwright test'),
    ({ stats }) => [stats.expected + stats.flaky, stats.unexpected],
  )

ensureBrowser()
const built = await build()
count(built)
await Promise.all([
  built && journeys(),
  ...['types', 'lint', 'imports'].map((name) => checkAside(name, `npm run -s ${name}`).then(count)),
  unitTests(),
])

console.log(`\n${total.passed} passed, ${total.failed} failed`)
process.exitCode = total.failed ? 1 : 0
