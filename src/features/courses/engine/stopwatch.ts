/** The most that one save may carry. */
export const SAVE_SECONDS = 10

/** A longer gap between two readings means that the phone slept, which earns nothing. */
const LONGEST_GAP = 2000

type Kind = 'played' | 'paused'

/** Splits the time of a log into played and paused, and keeps each kind until it is taken, parts of a second too. */
export class Stopwatch {
  private kind: Kind = 'paused'
  private readonly kept = { played: 0, paused: 0 }
  private readonly now: () => number
  private readAt: number

  constructor(now: () => number) {
    this.now = now
    this.readAt = now()
  }

  get playing() {
    return this.kind === 'played'
  }

  set playing(playing: boolean) {
    this.read(this.kind)
    this.kind = playing ? 'played' : 'paused'
  }

  /** The whole seconds that have not been taken. */
  read(kind: Kind): number {
    const now = this.now()
    this.kept[this.kind] += Math.min(now - this.readAt, LONGEST_GAP)
    this.readAt = now
    return Math.max(0, Math.round(this.kept[kind] / 1000))
  }

  /** The seconds for one save. */
  take(kind: Kind): number {
    const seconds = Math.min(this.read(kind), SAVE_SECONDS)
    this.kept[kind] -= seconds * 1000
    return seconds
  }
}
