import { reactive, watch, type Ref } from 'vue'
import { platformName } from '../device'

type CameraMessage =
  | { type: 'ready' | 'click' | 'clickEnd' }
  | { type: 'image'; image: string }
  | { type: 'error'; message: string }

interface CameraPageOptions {
  page: '/hybrid/html/camera.html' | '/static/html/camera.html'
  width: number
  height: number
  /** The web view that shows `src` and hands its messages to `receive`. */
  view: Readonly<Ref<{ setFragment(fragment: string): void } | null>>
  /** A photo, as a data URL. */
  onImage(image: string): unknown
  onRefused(): unknown
  /** The browser offers pages no camera at all. */
  onUnsupported(): unknown
}

const REFUSALS = ['TrackStartError', 'NotAllowedError', 'NotReadableError']

/** The app's side of a camera page: its messages become state, and commands travel in its fragment. */
export function useCameraPage({ page, width, height, view, ...on }: CameraPageOptions) {
  const state = reactive({
    ready: false,
    /** The stream has been asked for, and not granted. */
    waiting: false,
    /** The browser starts the picture only after a tap on it. */
    needsTap: false,
  })
  const commands = reactive({ takeCount: 0, cameraDirection: 'front' })
  const fragment = () =>
    `switchCount=0&takeCount=${commands.takeCount}&cameraDirection=${commands.cameraDirection}`
  watch(fragment, (now) => view.value?.setFragment(now))

  function notice(message: string) {
    if (message === 'navigator') on.onUnsupported()
    else if (message === 'getUserMediaFinally') state.waiting = true
    else if (message === 'getUserMediaThen') state.waiting = false
    else if (REFUSALS.includes(message)) on.onRefused()
  }

  function receive(data: unknown) {
    const message = data as CameraMessage | null
    if (message?.type === 'error') notice(message.message)
    else if (message?.type === 'image') on.onImage(message.image)
    else if (message?.type === 'ready') state.ready = true
    else if (message?.type === 'click') state.needsTap = true
    else if (message?.type === 'clickEnd') state.needsTap = false
  }

  return {
    src: `${page}?width=${width}&height=${height}&platform=${platformName}#${fragment()}`,
    state,
    receive,
    snapshot: () => void (commands.takeCount = (commands.takeCount + 1) % 1000),
    flipCamera: () =>
      void (commands.cameraDirection = commands.cameraDirection === 'front' ? 'back' : 'front'),
  }
}
