import { ref } from 'vue'
import { httpDownload, isSuccess } from '../http'
import { absoluteUrl, asset } from '../urls'
import type { Model } from './faceTracker'

export type FaceModels = Record<'detector' | 'mesh', Model>

/** Of the two models' weights. A server that compresses them tells no size. */
const TOTAL_BYTES = 2_020_000

/** From 0 to 100. The tracker's script and runtime are smaller, and arrive alongside. */
export const faceModelsPercent = ref(0)

async function load(): Promise<FaceModels> {
  const folder = absoluteUrl(asset('/static/face/'))
  const arrived: Record<string, number> = {}
  faceModelsPercent.value = 0

  async function download(file: string) {
    const { status, body } = await httpDownload(folder + file, ({ written }) => {
      if (file.endsWith('.bin')) arrived[file] = written
      const bytes = Object.values(arrived).reduce((sum, size) => sum + size, 0)
      faceModelsPercent.value = Math.min(100, Math.floor((100 * bytes) / TOTAL_BYTES))
    })
    if (!isSuccess(status)) throw new Error(`${file} could not be loaded`)
    return body
  }

  const runtime = import('./faceTracker').then(({ startRuntime }) => startRuntime(folder))
  async function model(name: string) {
    const [graph, weights, build] = await Promise.all([
      download(`${name}.json`),
      download(`${name}.bin`),
      runtime,
    ])
    return build(JSON.parse(await graph.text()), await weights.arrayBuffer())
  }
  const [detector, mesh] = await Promise.all([model('blazeface'), model('facemesh')])
  return { detector, mesh }
}

let loading: Promise<FaceModels> | undefined

/** Loads the models once; after a failure the next call tries again. */
export function loadFaceModels(): Promise<FaceModels> {
  loading ??= load().catch((error: unknown) => {
    loading = undefined
    throw error
  })
  return loading
}
