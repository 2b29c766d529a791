import { spawn } from 'node:child_process'
import { once } from 'node:events'

/** Runs a command with its output shown. True when it succeeded. */
export async function run(command: string, env: NodeJS.ProcessEnv = {}) {
  const [status] = await once(
    spawn(command, { shell: true, stdio: 'inherit', env: { ...process.env, ...env } }),
    'close',
  )
  return status === 0
}

/** For commands that run side by side: prints one line, and the output only after a failure. */
export async function check(name: string, command: string) {
  const started = Date.now()
  const child = spawn(command, { shell: true })
  const output: Buffer[] = []
  for (const stream of [child.stdout, child.stderr]) stream.on('data', (chunk: Buffer) => output.push(chunk))
  const [status] = await once(child, 'close')
  if (status !== 0) console.log(Buffer.concat(output).toString())
  console.log(`${status === 0 ? '✓' : '✗'} ${name} (${Math.round((Date.now() - started) / 1000)} s)`)
  return status === 0
}

export const build = () => check('build', 'npm run -s build:demo')
