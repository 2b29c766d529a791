/** Runs something later, and returns what cancels it. */
export type Timer = (run: () => void, ms: number) => () => void

export const realTimer: Timer = (run, ms) => {
  const id = setTimeout(run, ms)
  return () => clearTimeout(id)
}
