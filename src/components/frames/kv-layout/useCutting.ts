import { ref } from 'vue'
import { onEvent, platformName } from '@/platform'
import { useFrontmost } from './useFrontmost'

declare global {
  interface AppEvents {
    'image-cutting': void
    'image-cutting-over': void
  }
}

/** On iOS the frame in front takes its bars out of the cropper's way. */
export function useCutting(listens: boolean) {
  const inFront = useFrontmost('kv-layout-id-list')
  const cutting = ref(false)
  if (listens && platformName === 'ios') {
    onEvent('image-cutting', () => (cutting.value ||= inFront()))
    // A frame that was covered in the meantime hears the ending too.
    onEvent('image-cutting-over', () => (cutting.value = false))
  }
  return cutting
}
