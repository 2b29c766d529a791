// `FACE_CLIPS=<folder> npm run bench liveness` plays the MJPEG files of <folder>/living and <folder>/photos
// to a face check, as Chromium's camera. docs/face.md tells how to cut them.
import { readdirSync } from 'node:fs'
import { basename, resolve } from 'node:path'
import { chromium } from '@playwright/test'
import { launchOptions } from '../../journeys/harness/phone'
import type { BenchLine } from '../benchKit'

/** The order of the actions is random, so the living try more than once. */
const TRIES = 2
const LEAST_WHEN_SLOWED = 0.9

async function passes(bench: Parameters<BenchLine>[0], clip: string, slowdown: number) {
  const browser = await chromium.launch(launchOptions(`--use-file-for-fake-video-capture=${clip}`))
  try {
    const { app, page } = await bench.fastPhone(browser)
    await app.launch('/pages/answer/facePopup/facePopup', { moduleId: 310102, projectId: 'monthly' })
    // The check's own time runs from here, with the tracker loaded.
    await page.locator('[data-prompt]').waitFor({ timeout: 60_000 })
    const session = await page.context().newCDPSession(page)
    await session.send('Emulation.setCPUThrottlingRate', { rate: slowdown })
    const outcome = page.getByText(/人脸识别匹配中|操作超时/).first()
    return (await outcome.textContent({ timeout: 30_000 }))!.includes('匹配中')
  } finally {
    await browser.close()
  }
}

export default (async (bench) => {
  const folder = process.env.FACE_CLIPS
  if (!folder)
    return { met: true, text: 'Liveness on real faces: skipped, FACE_CLIPS names no folder of clips' }

  async function play(kind: 'living' | 'photos', tries: number, slowdown: number) {
    const files = readdirSync(resolve(folder!, kind)).filter((file) => file.endsWith('.mjpeg'))
    const runs = files.flatMap((file) => Array<string>(tries).fill(resolve(folder!, kind, file)))
    const wrong: string[] = []
    for (const clip of runs)
      if ((await passes(bench, clip, slowdown)) !== (kind === 'living')) wrong.push(basename(clip, '.mjpeg'))
    const right = runs.length - wrong.length
    const names = wrong.length ? ` [${wrong.join(', ')}]` : ''
    return {
      right: right / runs.length,
      text: `${kind === 'living' ? right : wrong.length} of ${runs.length}${names}`,
    }
  }

  const living = await play('living', TRIES, 1)
  const slowed = await play('living', TRIES, 4)
  const photos = await play('photos', 1, 1)
  return {
    met: living.right === 1 && slowed.right >= LEAST_WHEN_SLOWED && photos.right === 1,
    text:
      `Liveness on real faces: the living pass ${living.text} at full speed (all must) and ${slowed.text} ` +
      `slowed (nine in ten must); moved photos pass ${photos.text} (none may)`,
  }
}) satisfies BenchLine
