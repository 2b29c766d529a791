/**
 * Describes pictures as plain data: a picture names its recipe, and scenes and motions can also
 * hold items placed on their canvas. Sizes and positions are in the canvas's units, which `scale`
 * turns into pixels.
 */
export type Pair = [number, number]

export interface Paint {
  /** Flat: a hex value or a name. */
  color?: string
  /** The name of a top-to-bottom gradient. */
  tone?: string
}

export type Move = 'spin' | 'swing' | 'pulse' | 'stretch' | 'bob' | 'leave' | 'pop'

interface Placed extends Paint {
  at?: Pair
  rotate?: number
  opacity?: number
  move?: Move
  delay?: number
  to?: Pair
}

export type IconItem = Placed & { icon: string; weight?: string; size: number }
export type EmojiItem = Placed & { emoji: string; size: number; grey?: boolean }
export type TextItem = Placed & { text: string; size: number; left?: boolean; outline?: string }
export type RectItem = Placed & { rect: Pair; radius?: number }
export type PathItem = Placed & { path: string; stroke?: number }
export type RaysItem = Placed & { rays: number; size: number }
/**
 * An item has no tag: the field it owns, such as `path` or `rect`, tells its kind. A new kind
 * without `size` needs a branch of its own in `boxOf`.
 */
export type Item = IconItem | EmojiItem | TextItem | RectItem | PathItem | RaysItem

interface Canvas {
  size: Pair
  scale?: number
}

export interface Scene extends Canvas {
  tone?: string
  decor?: 'bubbles' | 'blob'
  items?: Item[]
  radius?: number
  fade?: boolean
}

export interface Motion extends Scene {
  seconds: number
  /**
   * In a GIF, leaving it out makes the motion repeat without end.
   */
  once?: boolean
}

export interface Badge extends Canvas {
  shape: 'pill' | 'tag' | 'ribbon' | 'flag' | 'button' | 'pressed' | 'medal' | 'stamp'
  tone: string
  /**
   * Not drawn on a `button` or `pressed`.
   */
  text?: string
}

export type Picture =
  | (Canvas & { recipe: 'glyph'; icon: string; weight?: string; color: string; under?: string })
  | (Canvas & { recipe: 'emoji'; emoji: string })
  | (Canvas & { recipe: 'tile'; icon: string; weight?: string; tone: string; round?: boolean })
  | (Badge & { recipe: 'badge' })
  | (Scene & { recipe: 'scene' })
  | (Motion & { recipe: 'motion' })
