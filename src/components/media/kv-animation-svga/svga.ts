import type { Player } from 'svga'
import { absoluteUrl, asset } from '@/platform'

/** A player with the file mounted, not yet started. Rejects when the file is missing or broken. */
export async function loadPlayer(canvas: HTMLCanvasElement, src: string): Promise<Player> {
  const svga = await import('svga')
  // Of two loads at once on one parser, the first never settles.
  const parser = new svga.Parser()
  try {
    const movie = await parser.load(absoluteUrl(asset(src)))
    const player = new svga.Player(canvas)
    await player.mount(movie)
    return player
  } finally {
    parser.destroy()
  }
}
