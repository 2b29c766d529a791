import { ref, watch } from 'vue'

/** A document or a web page counts as playing whenever it is not held. Returns its full-screen state. */
export function useStillPlayer(held: () => boolean, report: (playing: boolean) => void) {
  const fullScreen = ref(false)
  watch(
    held,
    (isHeld) => {
      // Whatever holds the study must not be hidden behind the player.
      if (isHeld) fullScreen.value = false
      report(!isHeld)
    },
    { immediate: true },
  )
  return fullScreen
}
