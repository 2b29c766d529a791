function clickOnEnter(event: KeyboardEvent) {
  if (event.key === 'Enter' && event.target === event.currentTarget) (event.target as HTMLElement).click()
}

/**
 * Makes a box a link when its owner listens for clicks: `v-bind="tappable($attrs)"`.
 * For cards and rows, which may hold buttons and so cannot be one.
 */
export function tappable(attrs: Record<string, unknown>) {
  return attrs.onClick ? { role: 'link', tabindex: 0, onKeydown: clickOnEnter } : {}
}
