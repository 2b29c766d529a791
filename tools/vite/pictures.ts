import { join } from 'node:path'
import type { Plugin } from 'vite'
import { generatePictures, readTable } from '../pictures/generate.ts'

/** Draws the app's pictures into the public folder, before Vite lists what that folder holds. */
export function pictures(): Plugin {
  return {
    name: 'pictures',
    async configResolved({ root, logger }) {
      const drawn = await generatePictures(
        readTable(),
        join(root, 'public'),
        join(root, '.cache/pictures.json'),
      )
      if (drawn.length) logger.info(`Pictures drawn: ${drawn.length}`)
    },
  }
}
