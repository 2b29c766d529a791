import { Parser, Player } from 'svga'
import { asset } from '@/platform'

/** A player with the file mounted, not yet started. Rejects when the file is missing or broken. */
export async function loadPlayer(canvas: HTMLCanvasElement, src: string): Promise<Player> {
  // The parser would fetch the file in a worker, which some browsers lead past the files kept on the phone.
  const address = URL.createObjectURL(await (await fetch(asset(src))).blob())
  // Of two loads at once on one parser, the first never settles.
  const parser = new Parser()
  try {
    const movie = await parser.load(address)
    const player = new Player(canvas)
    await player.mount(movie)
    return player
  } finally {
    parser.destroy()
    URL.revokeObjectURL(address)
  }
}
