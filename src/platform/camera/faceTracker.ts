// The one large file of the face check: whatever imports it, other than its types, does so when it is needed.
import { Human } from '@vladmandic/human'

/** Takes a square picture's RGB values, and gives the model's outputs by their lengths. */
export type Model = (rgb: Float32Array, side: number) => Map<number, Float32Array>

interface Tensor {
  dataSync(): Float32Array
}

/** What is used of the library's TensorFlow, which comes without types. */
interface TensorFlow {
  setWasmPaths(folder: string): void
  setBackend(name: string): Promise<boolean>
  enableProdMode(): void
  loadGraphModelSync(files: [unknown, ArrayBuffer]): { execute(input: Tensor): Tensor[] }
  tensor(values: Float32Array, shape: number[]): Tensor
  tidy<Result>(work: () => Result): Result
}

// Its own `detect` searches the whole frame each time and cannot turn a face upright: too slow to catch a blink.
const tf = new Human().tf as TensorFlow
tf.enableProdMode()

function buildModel(graph: unknown, weights: ArrayBuffer): Model {
  const model = tf.loadGraphModelSync([graph, weights])
  return (rgb, side) => {
    const outputs = tf.tidy(() =>
      model.execute(tf.tensor(rgb, [1, side, side, 3])).map((out) => out.dataSync()),
    )
    return new Map(outputs.map((values) => [values.length, values]))
  }
}

let located = false

/** Loads the WebAssembly runtime from `folder`, and gives what builds models on it. */
export async function startRuntime(folder: string) {
  // After a failed start it refuses to be told again.
  if (!located) tf.setWasmPaths(folder)
  located = true
  if (!(await tf.setBackend('wasm'))) throw new Error('The face runtime could not be loaded')
  return buildModel
}
