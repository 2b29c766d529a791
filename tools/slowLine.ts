import { once } from 'node:events'
import { connect, createServer, type AddressInfo, type Socket } from 'node:net'

interface Quality {
  /** In ms. */
  roundTrip: number
  /** In bytes a ms. */
  down: number
  up: number
}

export const MOBILE: Quality = { roundTrip: 150, down: 200, up: 94 }
export const WEAK: Quality = { roundTrip: 400, down: 50, up: 50 }
const PACKET = 4096

/** One direction of the line. Its connections take turns, a packet at a time. */
function direction(way: 'down' | 'up', line: { slow: boolean; quality: Quality }) {
  let freeAt = 0
  const until = (time: number) => new Promise((wake) => setTimeout(wake, time - performance.now()))

  return async function carry(from: Socket, to: Socket) {
    let delivered: Promise<unknown> = Promise.resolve()
    for await (const chunk of from as AsyncIterable<Buffer>) {
      for (let start = 0; start < chunk.length; start += PACKET) {
        const packet = chunk.subarray(start, start + PACKET)
        let arrival: Promise<unknown> | undefined
        if (line.slow) {
          const sent = (freeAt = Math.max(freeAt, performance.now()) + packet.length / line.quality[way])
          arrival = until(sent + line.quality.roundTrip / 2)
          // A little ahead, so that a late timer leaves no gap on the line.
          if (sent - performance.now() > 10) await until(sent - 10)
        }
        delivered = Promise.all([delivered, arrival]).then(() => to.write(packet))
      }
    }
    await delivered
    to.end()
  }
}

/** A phone's line in front of the servers. Throttling the tab instead would not reach its service worker. */
export function slowLine() {
  const state = { slow: true, quality: MOBILE }
  const down = direction('down', state)
  const up = direction('up', state)

  return Object.assign(state, {
    /** The port at which the server of this port is reached through the line. */
    async before(port: number) {
      const proxy = createServer({ noDelay: true }, (phone) => {
        const server = connect({ port, host: '127.0.0.1', noDelay: true })
        const hangUp = () => [phone, server].forEach((socket) => socket.destroy())
        for (const socket of [phone, server]) socket.on('error', hangUp)
        Promise.all([up(phone, server), down(server, phone)]).catch(hangUp)
      })
      await once(proxy.listen(0, '127.0.0.1').unref(), 'listening')
      return (proxy.address() as AddressInfo).port
    },
  })
}
