// `npm start`: builds, then serves the build from the demo deployment.
import { startAndWelcome } from '../demo/frame/welcome'
import { build } from './run'

if (await build()) await startAndWelcome()
else process.exitCode = 1
