import { readFileSync } from 'node:fs'
import { parseEnv } from 'node:util'

const read = (file: string) => parseEnv(readFileSync(file, 'utf8'))

/** What the demo build is made with. An operator's `.env.local` names real servers, and so is not read. */
export const buildSettings = { ...read('.env'), ...process.env, ...read('.env.demo') }
