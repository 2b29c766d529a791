import { computed, nextTick, ref, useAttrs, type Ref, type StyleValue } from 'vue'
import { useRowControl } from '../kv-form-row/formRow'

/**
 * Binds a native field to `model`. The model hears every input, but nothing is written back while an
 * input method is composing: any write would throw away the half-typed pinyin.
 */
export function useTextField(model: Ref<string | null | undefined>, onEdit?: (text: string) => void) {
  const attrs = useAttrs()
  const rowControl = useRowControl()
  /** What the field holds while it is ahead of the model. */
  const typed = ref<string>()
  const text = computed(() => typed.value ?? model.value ?? '')
  let composing = false

  async function read(event: Event) {
    const { value } = event.target as HTMLInputElement
    if (value !== text.value) {
      typed.value = value
      model.value = value
      onEdit?.(value)
    }
    await nextTick()
    if (!composing) typed.value = undefined
  }

  function settle(event: Event) {
    composing = false
    return read(event)
  }

  function clear() {
    composing = false
    typed.value = undefined
    model.value = ''
  }

  /** `class` and `style` belong to the box around the field, all other attributes to the field itself. */
  const boxAttrs = () => ({ class: attrs.class as string, style: attrs.style as StyleValue })
  function fieldAttrs() {
    const { class: _class, style: _style, ...rest } = attrs
    return { ...(!attrs['aria-label'] && rowControl), ...rest, value: text.value }
  }
  // Safari ends a composition by `change` alone when the field loses the focus.
  const fieldEvents = {
    input: read,
    compositionstart: () => (composing = true),
    compositionend: settle,
    change: settle,
  }

  return { text, clear, boxAttrs, fieldAttrs, fieldEvents }
}
