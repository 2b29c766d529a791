import { watch, type Ref } from 'vue'
import { usePage } from '@/platform'

/** While `active`, the phone's status bar matches a white view; afterwards it gets the page's own colour back. */
export function useWhiteStatusBar(active: Readonly<Ref<boolean>>) {
  const { inFront } = usePage()
  let own: string | undefined

  watch(
    [active, inFront],
    ([white, front]) => {
      const theme = document.querySelector<HTMLMetaElement>('meta[name="theme-color"]')
      if (!theme || !front) return
      own ??= theme.content
      theme.content = white ? 'white' : own
    },
    // After the page stack has set the colour of a page that came back to the front.
    { flush: 'post' },
  )
}
