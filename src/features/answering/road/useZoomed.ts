import { useEventListener } from '@vueuse/core'
import { ref, type Ref } from 'vue'

/** Two fingers have enlarged the page: a finger now moves it, and turns no question. */
export function useZoomed(): Readonly<Ref<boolean>> {
  const viewport = window.visualViewport
  const isZoomed = () => (viewport?.scale ?? 1) > 1.01
  const zoomed = ref(isZoomed())
  useEventListener(viewport, 'resize', () => (zoomed.value = isZoomed()))
  return zoomed
}
