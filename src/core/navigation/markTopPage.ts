import { topPage } from '@/platform'

/**
 * Call it before a look-up that leads to a page. The result tells whether the learner is still where they
 * tapped: a slow reply must not open its page over whatever they have opened since.
 */
export function markTopPage(): () => boolean {
  const marked = topPage.value
  return () => topPage.value === marked
}
