export const SAVE_SECONDS = 10

/** A longer gap between two readings means that the phone slept, which earns nothing. */
const LONGEST_GAP = 2000

/** Splits the time of a log into played and paused. Parts of a second are kept for the next stretch of their kind. */
export class Stopwatch {
  playing = false
  private readonly unsaved = { played: 0, paused: 0 }
  private readonly now: () => number
  private readAt: number

  constructor(now: () => number) {
    this.now = now
    this.readAt = now()
  }

  private get kind() {
    return this.playing ? 'played' : 'paused'
  }

  /** The whole seconds of the running stretch. */
  read(): number {
    const now = this.now()
    this.unsaved[this.kind] += Math.min(now - this.readAt, LONGEST_GAP)
    this.readAt = now
    return Math.max(0, Math.round(this.unsaved[this.kind] / 1000))
  }

  /** Ends the running stretch, and begins a played or a paused one. */
  lap(playing: boolean) {
    const seconds = Math.min(this.read(), SAVE_SECONDS)
    const played = this.playing ? seconds : 0
    this.unsaved[this.kind] -= seconds * 1000
    this.playing = playing
    return { seconds, played }
  }
}
