import { computed, inject, provide, ref, type InjectionKey, type Ref } from 'vue'

/** What the parts of one page frame tell each other. */
export interface Frame {
  /** The body, or a list in it, is away from its top. */
  scrolled: Ref<boolean>
  /** A full-screen view lies over the frame. */
  covered: Ref<boolean>
}

const FRAME: InjectionKey<Frame> = Symbol('frame')

const createFrame = (): Frame => ({ scrolled: ref(false), covered: ref(false) })

export function provideFrame() {
  const frame = createFrame()
  provide(FRAME, frame)
  return frame
}

export const useFrame = () => inject(FRAME, createFrame, true)

/** Whether the surrounding frame's body or list is scrolled away from its top. */
export function useScrolled() {
  const { scrolled } = useFrame()
  return computed(() => scrolled.value)
}
