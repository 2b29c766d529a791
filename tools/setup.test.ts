import { execFileSync } from 'node:child_process'
import { chmodSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { delimiter, join, resolve } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'

const project = { '': { version: '1.0.0' } }
const vue = { 'node_modules/vue': { version: '3.5.1' } }
const forOthers = { 'node_modules/fsevents': { version: '2.3.3', optional: true } }

const MEND = 'install --no-save --prefer-offline'

test.each([
  ['what the lock file names, but for other systems', vue, ['vue'], ''],
  ['nothing', undefined, [], 'ci'],
  ['an empty list', {}, [], 'ci'],
  ['the packages of another package manager', undefined, ['vue'], 'ci'],
  ['an older package', { 'node_modules/vue': { version: '3.5.0' } }, ['vue'], MEND],
  ['one package too few', { 'node_modules/vant': { version: '4.10.2' } }, ['vant'], MEND],
  ['a package whose files are gone', vue, [], MEND],
])('installed: %s', (_, installed, folders, command) => {
  const root = mkdtempSync(join(tmpdir(), 'setup-'))
  onTestFinished(() => rmSync(root, { recursive: true }))
  const write = (file: string, content: object) => writeFileSync(join(root, file), JSON.stringify(content))
  write('package-lock.json', { packages: { ...project, ...vue, ...forOthers } })
  mkdirSync(join(root, 'node_modules'))
  if (installed) write('node_modules/.package-lock.json', { packages: installed })
  for (const name of folders) {
    mkdirSync(join(root, 'node_modules', name))
    write(`node_modules/${name}/package.json`, {})
  }
  // In npm's place, a script that tells what it was called with.
  writeFileSync(join(root, 'npm'), '#!/bin/sh\necho "$@"')
  chmodSync(join(root, 'npm'), 0o755)

  const PATH = root + delimiter + process.env.PATH
  const env = { ...process.env, PATH }
  const output = execFileSync(process.execPath, [resolve('tools/setup.mjs')], { cwd: root, env })
  expect(output.toString().trim()).toBe(command)
})
