// The script of both camera pages. The app sets the photo's size in the query, gives commands by changing
// the fragment, and hears the objects posted to it.
const query = new URLSearchParams(location.search)
const width = Number(query.get('width')) || 375
const height = Number(query.get('height')) || 600
const video = document.getElementById('video')
// A phone's camera counts its sides as if it lay on its side.
const frameSize = 'sizedStream' in video.dataset && { width: { ideal: height }, height: { ideal: width } }

const held = { switchCount: '0', takeCount: '0', cameraDirection: 'front', closeMedia: '0' }
let mirrored = true
let opening = 0

const post = (message) => parent.postMessage(message, location.origin)
const notice = (message) => post({ type: 'error', message })

async function listCameras() {
  const devices = (await navigator.mediaDevices?.enumerateDevices()) ?? []
  return devices.filter(({ kind }) => kind === 'videoinput')
}

async function chooseCamera() {
  if (held.cameraDirection !== 'back') return undefined
  const cameras = await listCameras()
  return (cameras.find(({ label }) => /back|后置/i.test(label)) ?? cameras[1])?.deviceId
}

const stop = (stream) => stream?.getTracks().forEach((track) => track.stop())

function closeMedia() {
  opening++
  stop(video.srcObject)
}

async function play() {
  post({ type: 'ready' })
  try {
    await video.play()
  } catch {
    video.onclick = () => {
      video.onclick = null
      video.play()
      post({ type: 'clickEnd' })
    }
    post({ type: 'click' })
  }
}

async function getMedia() {
  if (!navigator.mediaDevices?.getUserMedia) return notice('navigator')
  const mine = ++opening
  try {
    const device = await chooseCamera()
    const request = navigator.mediaDevices.getUserMedia({
      audio: false,
      video: { ...(device ? { deviceId: { exact: device } } : { facingMode: 'user' }), ...frameSize },
    })
    notice('getUserMediaFinally')
    const stream = await request
    // Overtaken by a later command: nobody else could switch this camera off.
    if (mine !== opening) return stop(stream)
    notice('getUserMediaThen')
    video.style.transform = !device && mirrored ? 'rotateY(180deg)' : ''
    video.onloadedmetadata = play
    video.srcObject = stream
  } catch (error) {
    notice(error.name)
  }
}

function changeCamera() {
  closeMedia()
  mirrored = !mirrored
  getMedia()
}

/** The photo is what the preview shows: the frame's middle, never squeezed. */
function takePhoto() {
  if (!video.videoWidth) return
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  const context = canvas.getContext('2d')
  const scale = Math.max(width / video.videoWidth, height / video.videoHeight)
  context.translate(width / 2, height / 2)
  context.scale(mirrored ? -scale : scale, scale)
  context.drawImage(video, -video.videoWidth / 2, -video.videoHeight / 2)
  post({ type: 'image', image: canvas.toDataURL('image/jpeg', 1) })
}

const commands = {
  switchCount: changeCamera,
  takeCount: takePhoto,
  cameraDirection: async () => (await listCameras()).length > 1 && changeCamera(),
  closeMedia,
}

addEventListener('hashchange', ({ newURL }) => {
  for (const [name, value] of new URLSearchParams(new URL(newURL).hash.slice(1))) {
    if (!Object.hasOwn(commands, name) || held[name] === value) continue
    held[name] = value
    commands[name]()
  }
})

getMedia()
