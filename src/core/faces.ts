export interface Face {
  x: number
  y: number
  width: number
  height: number
}

interface Tracker {
  setInitialScale(scale: number): void
  setStepSize(size: number): void
  setEdgesDensity(density: number): void
  on(event: 'track', handler: (event: { data: Face[] }) => void): void
  track(pixels: Uint8ClampedArray, width: number, height: number): void
}

declare global {
  interface Window {
    tracking: { ObjectTracker: new (classifier: 'face') => Tracker }
  }
}

/** Scripts for a page, no modules: each is run for what it adds to the window, the second after the first. */
const scripts = import.meta.glob('/node_modules/tracking/build/{tracking-min,data/face-min}.js')
const run = (name: string) => scripts[`/node_modules/tracking/build/${name}.js`]()

const PERIOD = 200

/** Draws the middle of a video's picture, which few cameras give square. */
export function drawSquare(pen: CanvasRenderingContext2D, video: HTMLVideoElement, size: number) {
  const { videoWidth, videoHeight } = video
  const side = Math.min(videoWidth, videoHeight)
  pen.drawImage(video, (videoWidth - side) / 2, (videoHeight - side) / 2, side, side, 0, 0, size, size)
}

/** Looks for faces in a square video as it is shown, five times a second, until the returned function is called. */
export async function watchFaces(video: HTMLVideoElement, onFaces: (faces: Face[]) => void) {
  await run('tracking-min')
  await run('data/face-min')
  const tracker = new window.tracking.ObjectTracker('face')
  tracker.setInitialScale(4)
  tracker.setStepSize(2)
  tracker.setEdgesDensity(0.1)
  tracker.on('track', ({ data }) => onFaces(data))

  const size = video.offsetWidth
  const canvas = Object.assign(document.createElement('canvas'), { width: size, height: size })
  const pen = canvas.getContext('2d', { willReadFrequently: true })!
  const timer = setInterval(() => {
    if (video.readyState < HTMLMediaElement.HAVE_ENOUGH_DATA) return
    drawSquare(pen, video, size)
    tracker.track(pen.getImageData(0, 0, size, size).data, size, size)
  }, PERIOD)
  return () => clearInterval(timer)
}
