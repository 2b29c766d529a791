import { nextTick, onScopeDispose, watch, type Ref } from 'vue'

const TEXT_FIELD = 'input, textarea'

/** How many open dialogs keep an element out of reach. */
const holds = new WeakMap<Element, number>()

function hold(element: Element, change: 1 | -1) {
  const count = (holds.get(element) ?? 0) + change
  holds.set(element, count)
  element.toggleAttribute('inert', count > 0)
}

/** The focus goes into an open dialog, cannot leave it for what lies `behind`, and comes back when it closes. */
export function useDialogFocus(
  shown: Readonly<Ref<boolean>>,
  panel: () => HTMLElement | undefined,
  behind: () => Element[],
) {
  let opener: Element | null = null
  let held: Element[] = []

  function release() {
    for (const element of held.splice(0)) hold(element, -1)
  }

  async function enter() {
    opener = document.activeElement
    await nextTick()
    if (!shown.value) return
    held = behind()
    for (const element of held) hold(element, 1)
    if (!panel()?.contains(document.activeElement)) panel()?.focus({ preventScroll: true })
  }

  function leave() {
    const wasInside = panel()?.contains(document.activeElement) || document.activeElement === document.body
    release()
    // Not to a field, which would bring the keyboard back.
    if (wasInside && opener instanceof HTMLElement && !opener.matches(TEXT_FIELD))
      opener.focus({ preventScroll: true })
  }

  watch(shown, (open) => (open ? void enter() : leave()))
  if (shown.value) void enter()
  onScopeDispose(release)
}
