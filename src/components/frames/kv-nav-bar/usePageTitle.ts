import { watchPostEffect } from 'vue'
import { usePage } from '@/platform'

const APP_NAME = document.title

/** Names the page for the browser's tab, and for a screen reader that comes to it. */
export function usePageTitle(title: () => string | undefined) {
  const { layer, inFront } = usePage()
  watchPostEffect(() => {
    const name = title()
    if (name) layer.parentElement?.setAttribute('aria-label', name)
    if (inFront.value) document.title = name ? `${name} - ${APP_NAME}` : APP_NAME
  })
}
