/*
 * Runs the setup script in a throwaway project and checks which npm command it gives. A case sets
 * npm's list of installed packages and the version found in one package's files, against a lock
 * file that stays the same. A small script named npm comes first on the path and echoes its
 * arguments, which reach the test through the setup script's output.
 */
import { execFileSync } from 'node:child_process'
import { chmodSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { delimiter, join, resolve } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'

/**
 * Neither this root entry nor `forOthers` is ever in the installed list, and that must not set off
 * an install.
 */
const project = { '': { version: '1.0.0' } }
const vue = { 'node_modules/vue': { version: '3.5.1' } }
const forOthers = { 'node_modules/fsevents': { version: '2.3.3', optional: true } }

const MEND = 'install --no-save --prefer-offline'

// In order: the case, npm's list, the version in the package's own file, and the arguments for
// npm, empty when it must not be called.
test.each([
  ['what the lock file names, but for other systems', vue, '3.5.1', ''],
  ['nothing', undefined, undefined, 'ci'],
  ['an empty list', {}, undefined, 'ci'],
  ['the packages of another package manager', undefined, '3.5.1', 'ci'],
  ['an older package', { 'node_modules/vue': { version: '3.5.0' } }, '3.5.0', MEND],
  ['one package too few', { 'node_modules/vant': { version: '4.10.2' } }, undefined, MEND],
  ['a package whose files are gone', vue, undefined, MEND],
  ['a package with the files of an update that was broken off', vue, '3.5.2', MEND],
])('installed: %s', (_, installed, version, command) => {
  const root = mkdtempSync(join(tmpdir(), 'setup-'))
  onTestFinished(() => rmSync(root, { recursive: true }))
  const write = (file: string, content: object) => writeFileSync(join(root, file), JSON.stringify(content))
  write('package-lock.json', { packages: { ...project, ...vue, ...forOthers } })
  mkdirSync(join(root, 'node_modules'))
  if (installed) write('node_modules/.package-lock.json', { packages: installed })
  if (version) {
    mkdirSync(join(root, 'node_modules/vue'))
    write('node_modules/vue/package.json', { version })
  }
  // In npm's place, a script that tells what it was called with.
  writeFileSync(join(root, 'npm'), '#!/bin/sh\necho "$@"')
  // Without the right to execute, the search would pass over this file and go on to the real npm.
  chmodSync(join(root, 'npm'), 0o755)

  const PATH = root + delimiter + process.env.PATH
  const env = { ...process.env, PATH }
  const output = execFileSync(process.execPath, [resolve('tools/setup.mjs')], { cwd: root, env })
  expect(output.toString().trim()).toBe(command)
})
