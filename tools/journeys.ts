// Builds, then runs one Playwright project: `tsx tools/journeys.ts tour exams banks -g history`.
import { ensureBrowser } from '../journeys/harness/browser'
import { build, run } from './run'

const [project, ...args] = process.argv.slice(2)
const firstOption = args.findIndex((arg) => arg.startsWith('-'))
const features = args.splice(0, firstOption < 0 ? args.length : firstOption)
const files = project === 'journeys' ? features.map((feature) => `journeys/${feature}`) : []
const playwrightArgs = [...files, '--project', project, ...args].map((arg) => `"${arg}"`).join(' ')

// A few features are run while one works on them: that leaves the machine usable, and gives sharp screenshots.
const forFewFeatures = { FEATURES: features.join(), WORKERS: '2', SCALE: project === 'tour' ? '2' : '1' }

ensureBrowser()
const passed =
  (process.env.BUILD === 'no' || (await build())) &&
  (await run(
    `playwright test ${playwrightArgs}`,
    features.length ? { ...forFewFeatures, ...process.env } : {},
  ))
process.exitCode = passed ? 0 : 1
