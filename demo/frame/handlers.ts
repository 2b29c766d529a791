import { pathKey } from './anyCase'
import { reportProblem } from './traffic'

/** The handlers of one server, by path in any letter case. */
export function handlerTable<Handler>() {
  const handlers = new Map<string, Handler>()
  return {
    add(path: string, handler: Handler) {
      if (handlers.has(pathKey(path))) throw new Error(`${path} is answered twice`)
      handlers.set(pathKey(path), handler)
    },
    find(path: string) {
      const handler = handlers.get(pathKey(path))
      if (!handler) reportProblem(`The demo does not answer ${path}`)
      return handler
    },
  }
}
