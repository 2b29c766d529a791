/*
 * Starts the demo; the top-level await makes a failed start reject the module.
 */
import { startAndWelcome } from './frame/welcome'

await startAndWelcome()
