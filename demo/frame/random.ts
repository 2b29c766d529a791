/*
 * Hashes the joined name into a 32-bit state and steps it with a linear congruential formula. Each
 * draw moves the shared state on, so adding or moving a draw changes those that follow.
 */
import { createHash } from 'node:crypto'

/** Chance for seeds: the same name always gives the same sequence. */
export function seededRandom(...name: (string | number)[]) {
  let state = createHash('md5').update(name.join('/')).digest().readUInt32BE()
  // The shift keeps the state below 2 ** 32, so the result is below 1 and `int` cannot pass `max`.
  const next = () => (state = (Math.imul(state, 1664525) + 1013904223) >>> 0) / 2 ** 32
  /** Both ends included. */
  const int = (min: number, max: number) => min + Math.floor(next() * (max - min + 1))
  return {
    int,
    chance: (probability: number) => next() < probability,
    pick: <Item>(items: readonly Item[]) => items[int(0, items.length - 1)]!,
    shuffle: <Item>(items: readonly Item[]) =>
      items
        .map((item) => ({ item, order: next() }))
        .sort((a, b) => a.order - b.order)
        .map(({ item }) => item),
  }
}
