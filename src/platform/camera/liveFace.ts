import { promiseTimeout } from '@vueuse/core'
import { followFace } from './faceMesh'
import { loadFaceModels } from './faceModels'
import type { LivenessAction } from './gestures'
import { followLiveness, type LivenessProgress } from './liveness'
import { closeCamera, isRefusal, isRefusedForGood, openFrontCamera } from './stream'

export const FaceLivenessCode = {
  Done: 1,
  Started: 2,
  Failed: -1,
  TimeOut: -2,
  NoFace: -3,
  Cancelled: -4,
  Refused: -5,
  ShowLoading: 100001,
  HideLoading: 100002,
} as const

export interface LivenessReport {
  code: (typeof FaceLivenessCode)[keyof typeof FaceLivenessCode]
  /** With `Done`: a JPEG. */
  base64ImageResult?: string
  /** With `Refused`: the browser will not ask again. */
  never?: boolean
}

export interface LivenessOptions {
  /** Shows the camera. */
  video: HTMLVideoElement
  liveArray: LivenessAction[]
  liveRandom: boolean
  /** Seconds, counted from when camera and models are ready. */
  detectTimeOut: number
  /** Cancels the capture. */
  signal: AbortSignal
  onProgress(progress: LivenessProgress, secondsLeft: number): void
}

type Report = (report: LivenessReport) => void

/** Lets the screen draw and take taps between two frames. */
const BREATHER = 16

async function watchFace(options: LivenessOptions, report: Report): Promise<LivenessReport> {
  const { video, liveArray, signal } = options
  report({ code: FaceLivenessCode.ShowLoading })
  const [models] = await Promise.all([loadFaceModels(), video.play()]).finally(() =>
    report({ code: FaceLivenessCode.HideLoading }),
  )
  report({ code: FaceLivenessCode.Started })

  const follow = followLiveness(
    options.liveRandom && Math.random() < 0.5 ? liveArray.toReversed() : liveArray,
  )
  const frame = document.createElement('canvas')
  const readFace = followFace(models, frame)
  const end = performance.now() + options.detectTimeOut * 1000

  while (!signal.aborted && performance.now() < end) {
    if (!video.videoWidth) return { code: FaceLivenessCode.NoFace }
    Object.assign(frame, { width: video.videoWidth, height: video.videoHeight })
    frame.getContext('2d', { willReadFrequently: true })!.drawImage(video, 0, 0)
    const progress = follow(readFace(), performance.now())
    options.onProgress(progress, Math.max(0, Math.ceil((end - performance.now()) / 1000)))
    if (progress.done === 1)
      return { code: FaceLivenessCode.Done, base64ImageResult: frame.toDataURL('image/jpeg').split(',')[1] }
    await promiseTimeout(BREATHER)
  }
  return { code: FaceLivenessCode.TimeOut }
}

async function capture(options: LivenessOptions, report: Report): Promise<LivenessReport> {
  const stream = await openFrontCamera()
  const close = () => closeCamera(stream)
  options.signal.addEventListener('abort', close)
  try {
    options.signal.throwIfAborted()
    options.video.srcObject = stream
    return await watchFace(options, report)
  } finally {
    close()
  }
}

/**
 * Opens the front camera, sees the person perform the actions and delivers one frame. Every capture ends with
 * exactly one of `Done` and the negative codes. A photo gets through now and then, and a replayed video
 * may: the server's comparison belongs to it.
 */
export async function liveFace(options: LivenessOptions, callback: Report): Promise<void> {
  const { signal } = options
  const report: Report = (news) => signal.aborted || callback(news)
  const cancel = () => callback({ code: FaceLivenessCode.Cancelled })
  signal.addEventListener('abort', cancel)

  const outcome = await capture(options, report).catch(async (error: unknown) =>
    isRefusal(error)
      ? { code: FaceLivenessCode.Refused, never: await isRefusedForGood() }
      : { code: FaceLivenessCode.Failed },
  )
  signal.removeEventListener('abort', cancel)
  report(outcome)
}
