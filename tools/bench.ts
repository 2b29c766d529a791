// Prints one line for each file in tools/bench/, or for those named: `npm run bench coldStart`.
import { readdirSync } from 'node:fs'
import { ensureBrowser } from '../journeys/harness/browser'
import { startBench, type BenchLine } from './benchKit'
import { build } from './run'

const folder = new URL('bench/', import.meta.url)
const named = process.argv.slice(2)
const names = named.length ? named : readdirSync(folder).map((file) => file.replace(/\.ts$/, ''))

ensureBrowser()
if (!(await build())) process.exit(1)
console.log('Processor slowed 4 times, 1.6 Mbit/s, 150 ms latency, median of five.\n')

const { bench, close } = await startBench()
try {
  for (const name of names) {
    const line: BenchLine = (await import(new URL(`${name}.ts`, folder).href)).default
    const { text, met } = await line(bench)
    console.log(`${met ? '✓' : '✗'} ${text}`)
    if (!met) process.exitCode = 1
  }
} finally {
  await close()
}
