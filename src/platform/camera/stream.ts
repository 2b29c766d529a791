export const openFrontCamera = async () =>
  navigator.mediaDevices.getUserMedia({
    audio: false,
    video: { facingMode: 'user', width: { ideal: 640 }, height: { ideal: 480 } },
  })

export const openBackCamera = async () =>
  navigator.mediaDevices.getUserMedia({
    audio: false,
    video: { facingMode: 'environment', width: { ideal: 1280 }, height: { ideal: 720 } },
  })

export function closeCamera(stream: MediaStream): void {
  for (const track of stream.getTracks()) track.stop()
}

export const isRefusal = (error: unknown) => (error as Error | undefined)?.name === 'NotAllowedError'

/** True when the browser will not ask again. */
export async function isRefusedForGood(): Promise<boolean> {
  try {
    return (await navigator.permissions.query({ name: 'camera' })).state === 'denied'
  } catch {
    return false
  }
}

/** May show the browser's question. A camera that is busy or missing is no refusal. */
export async function mayUseCamera(): Promise<boolean> {
  try {
    closeCamera(await openFrontCamera())
    return true
  } catch (error) {
    return !isRefusal(error)
  }
}
