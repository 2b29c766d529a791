import { atRealTime, resetClock } from './clock'
import { refuse } from './refusal'

let generation = 0

/** Forgets all that happened. It costs nothing: each store is seeded again when it is next read. */
export function reset() {
  generation++
  resetClock()
}

/** State that a reset forgets. Seeds see the unmoved clock, so it does not matter when they are first read. */
export function store<State>(seed: () => State): () => State {
  let state: State
  let seededIn = -1
  return () => {
    if (seededIn !== generation) {
      state = atRealTime(seed)
      seededIn = generation
    }
    return state
  }
}

/** A store of rows. They are handed out as they are: change a row to change the store. */
export function rows<Row>(firstSeed: () => Row[] = () => []) {
  const seeds = [firstSeed]
  const all = store(() => seeds.flatMap((seed) => seed()))
  return {
    all,
    find: (test: (row: Row) => unknown) => all().find(test),
    filter: (test: (row: Row) => unknown) => all().filter(test),
    add(row: Row) {
      all().push(row)
      return row
    },
    remove(test: (row: Row) => unknown) {
      all().splice(0, Infinity, ...all().filter((row) => !test(row)))
    },
    /** Lets another feature contribute rows. Call it while the module loads. */
    seed(more: () => Row[]) {
      seeds.push(more)
    },
  }
}

type Id = string | number | null | undefined

/** Rows with an id in the field `key`. */
export function table<Row>(key: keyof Row, seed?: () => Row[]) {
  const stored = rows(seed)
  const byId = (id: Id) => stored.find((row) => String(row[key]) === String(id))
  return {
    ...stored,
    byId,
    /** Like `byId`, but an unknown id refuses the request. */
    get: (id: Id) => byId(id) ?? refuse('记录不存在或已被删除', 'NotFound'),
  }
}
