import { Human, type Point } from '@vladmandic/human'
import { absoluteUrl, asset } from '../urls'
import type { FaceReading } from './liveness'

export type FaceTracker = (frame: HTMLCanvasElement) => Promise<FaceReading | undefined>

const MODELS = ['blazeface', 'facemesh', 'iris']
const OFF = { enabled: false }

/** Pairs of points of the face mesh. */
const SPANS = {
  upperFace: [10, 2],
  leftEye: [386, 374],
  rightEye: [159, 145],
  lips: [13, 14],
} as const

function measure(mesh: Point[]): FaceReading {
  const length = ([from, to]: readonly [number, number]) =>
    Math.hypot(mesh[from]![0] - mesh[to]![0], mesh[from]![1] - mesh[to]![1])
  const unit = length(SPANS.upperFace)
  return {
    eye: (length(SPANS.leftEye) + length(SPANS.rightEye)) / 2 / unit,
    mouth: length(SPANS.lips) / unit,
  }
}

async function load(): Promise<FaceTracker> {
  const folder = absoluteUrl(asset('/static/face/'))
  const human = new Human({
    backend: 'wasm',
    wasmPath: folder,
    modelBasePath: folder,
    cacheModels: false,
    cacheSensitivity: 0,
    warmup: 'none',
    filter: OFF,
    face: { detector: { rotation: false, maxDetected: 1 }, emotion: OFF, description: OFF },
    body: OFF,
    hand: OFF,
    gesture: OFF,
  })
  await human.load()

  // A failed download is only logged, and would be remembered as a model.
  const { modelStats } = human.models.stats()
  if (!MODELS.every((model) => modelStats.some(({ name, loaded }) => name === model && loaded))) {
    human.reset()
    throw new Error('The face models could not be loaded')
  }

  return async (frame) => {
    const mesh = (await human.detect(frame)).face[0]?.mesh
    return mesh?.[SPANS.leftEye[0]] && measure(mesh)
  }
}

let loading: Promise<FaceTracker> | undefined

/** Loads the models once; after a failure the next call tries again. */
export function loadFaceTracker(): Promise<FaceTracker> {
  loading ??= load().catch((error: unknown) => {
    loading = undefined
    throw error
  })
  return loading
}
