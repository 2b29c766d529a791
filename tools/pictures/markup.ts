import { createHash } from 'node:crypto'

type Attributes = Record<string, string | number | undefined>

export const round = (value: number) => +value.toFixed(4)

export function element(name: string, attributes: Attributes, ...children: string[]) {
  const written = Object.entries(attributes)
    .filter(([, value]) => value !== undefined)
    .map(([key, value]) => ` ${key}="${typeof value === 'number' ? round(value) : value}"`)
    .join('')
  return children.length ? `<${name}${written}>${children.join('')}</${name}>` : `<${name}${written}/>`
}

/** The gradients, filters and masks of one drawing. Equal ones are written once. */
export class Definitions {
  private readonly byId = new Map<string, string>()

  /** Returns the `url(#…)` by which a shape refers to the definition. */
  add(name: string, attributes: Attributes, ...children: string[]) {
    const content = element(name, attributes, ...children)
    const id = `d${createHash('sha1').update(content).digest('hex').slice(0, 6)}`
    this.byId.set(id, element(name, { id, ...attributes }, ...children))
    return `url(#${id})`
  }

  toString() {
    return this.byId.size ? element('defs', {}, ...this.byId.values()) : ''
  }
}

export const stop = (offset: number, color: string, opacity?: number) =>
  element('stop', { offset, 'stop-color': color, 'stop-opacity': opacity })
