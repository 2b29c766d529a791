import type { BenchLine } from '../benchKit'

const MAX_ROUND_TRIPS = 15

export default (async (bench) => {
  const { ms, roundTrip, files } = await bench.median(async (phone) => {
    // A browser keeps the compiled code only once it has run it twice.
    await phone.install({ laterStarts: 2 })
    await phone.closeApp()
    const filesAsked = phone.countFiles()
    await phone.app.launch()
    const ms = await phone.timeUntil('.course-box .course-row')
    await phone.app.settle()
    return { ms, files: filesAsked(), roundTrip: await phone.roundTrip() }
  })
  const trips = ms / roundTrip
  return {
    met: trips <= MAX_ROUND_TRIPS,
    text:
      `The daily start, to a filled home page: ${trips.toFixed(1)} round trips (at most ${MAX_ROUND_TRIPS}) ` +
      `of ${roundTrip.toFixed(0)} ms; ${files} of the app's files are asked for`,
  }
}) satisfies BenchLine
