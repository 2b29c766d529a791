import { computed, ref } from 'vue'
import { onEvent, platformName } from '@/platform'
import { useFrontmost } from './useFrontmost'

declare global {
  interface AppEvents {
    'layout-mask-cancel': void
    'filter-container-show': void
    'filter-container-hide': void
    'image-cutting': void
    'image-cutting-over': void
  }
}

/** On iOS the frame in front darkens its bottom bar under a drop-down or dialog, and gives way to the cropper. */
export function useBarMask(listens: boolean) {
  const inFront = useFrontmost('kv-layout-id-list')
  const filtering = ref(false)
  const dialog = ref(false)
  const cutting = ref(false)

  if (listens && platformName === 'ios') {
    onEvent('filter-container-show', () => (filtering.value ||= inFront()))
    onEvent('popup-open', (type) => (dialog.value ||= type === 'dialog' && inFront()))
    onEvent('image-cutting', () => (cutting.value ||= inFront()))
    // Covered frames hear the endings too: a dialog often closes after it has opened the next page.
    onEvent('filter-container-hide', () => (filtering.value = false))
    onEvent('popup-close', () => (dialog.value = false))
    onEvent('image-cutting-over', () => (cutting.value = false))
  }

  const mask = computed(() => (dialog.value ? 'dialog' : filtering.value ? 'filter' : undefined))
  return { mask, cutting }
}
