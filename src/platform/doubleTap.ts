/** In ms: the longest double tap, and the time that anybody needs to see what has come and to tap it. */
const DOUBLE_TAP = 500
const REACTION = 250
/** For this long after a tap, whatever comes under the finger counts as its answer. */
const ANSWER = 1000
/** In px: how far a second tap strays from the first, and how far a finger moves during one. */
const REACH = 32
const SLOP = 10

interface Point {
  clientX: number
  clientY: number
}

interface Thing {
  element?: Element
  words?: string
}

const same = (a: Thing, b: Thing) => a.element === b.element && a.words === b.words

function drop(event: Event) {
  event.stopImmediatePropagation()
  event.preventDefault()
}

const distance = (a: Point, b: Point) => Math.hypot(a.clientX - b.clientX, a.clientY - b.clientY)

/**
 * Lets whatever a tap has brought under the finger (a page, a sheet, another button) ignore the rest of a double
 * tap. A small shield covers the spot for that moment, so taps elsewhere and on an unchanged control work at once.
 */
export function guardDoubleTaps(): void {
  const shield = Object.assign(document.createElement('div'), { className: 'tap-shield' })
  let press: { event: PointerEvent; thing: Thing } | undefined
  let tap: { event: PointerEvent; thing: Thing; latest: Thing; until: number } | undefined
  let dropping = false
  let frame = 0

  function thingAt({ clientX, clientY }: Point): Thing {
    const element = document.elementsFromPoint(clientX, clientY).find((each) => each !== shield)
    const control = element?.closest('button, a, label, [tabindex="0"]')
    // A button with other words is another button; one whose figure counts on is not.
    return { element: control ?? element, words: control?.textContent.replace(/[^\p{L}]/gu, '') }
  }

  function isGuarded(time: number) {
    if (!tap) return false
    const thing = thingAt(tap.event)
    if (!same(thing, tap.latest) && time < tap.event.timeStamp + ANSWER)
      tap.until = Math.max(tap.until, time + REACTION)
    tap.latest = thing
    return time < tap.until && !same(thing, tap.thing)
  }

  function follow() {
    const guarded = isGuarded(performance.now())
    if (!guarded) shield.remove()
    else if (!shield.isConnected) document.body.append(shield)
    if (guarded || performance.now() < tap!.event.timeStamp + ANSWER) frame = requestAnimationFrame(follow)
  }

  function onPress(event: PointerEvent) {
    // By the event's own time: a busy phone delivers the second tap late, and before the shield is up.
    dropping =
      event.target === shield || (!!tap && distance(event, tap.event) <= REACH && isGuarded(event.timeStamp))
    press = dropping ? undefined : { event, thing: thingAt(event) }
    if (dropping) drop(event)
  }

  function onRelease(event: PointerEvent) {
    if (dropping) return drop(event)
    if (!press || distance(event, press.event) > SLOP) return
    tap = { event, thing: press.thing, latest: press.thing, until: event.timeStamp + DOUBLE_TAP }
    shield.style.cssText = `left: ${event.clientX}px; top: ${event.clientY}px; padding: ${REACH}px`
    shield.remove()
    cancelAnimationFrame(frame)
    frame = requestAnimationFrame(follow)
  }

  function onClick(event: MouseEvent) {
    // A click without a count comes from the keyboard or from script.
    if (!event.detail) return
    // What closes as the finger lifts, as the picture viewer does, would leave the click to the page below it.
    if (dropping || press?.thing.element?.closest('[inert]')) drop(event)
  }

  window.addEventListener('pointerdown', onPress, true)
  window.addEventListener('pointerup', onRelease, true)
  window.addEventListener('click', onClick, true)
}
