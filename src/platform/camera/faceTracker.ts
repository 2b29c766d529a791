// The one large file of the face check: whatever imports it, other than its types, does so when it is needed.
import { setWasmPaths } from '@tensorflow/tfjs-backend-wasm/dist/base'
import { loadGraphModelSync } from '@tensorflow/tfjs-converter'
import { enableProdMode, setBackend, tensor, tidy, type io, type Tensor } from '@tensorflow/tfjs-core'

/** Takes a square picture's RGB values, and gives the model's outputs by their lengths. */
export type Model = (rgb: Float32Array, side: number) => Map<number, Float32Array>

enableProdMode()

function buildModel(graph: io.ModelJSON, weights: ArrayBuffer): Model {
  const model = loadGraphModelSync([graph, weights])
  return (rgb, side) => {
    const outputs = tidy(() => {
      const tensors = model.execute(tensor(rgb, [1, side, side, 3])) as Tensor[]
      return tensors.map((output) => output.dataSync<'float32'>())
    })
    return new Map(outputs.map((values) => [values.length, values]))
  }
}

let located = false

/** Loads the WebAssembly runtime from `folder`, and gives what builds models on it. */
export async function startRuntime(folder: string) {
  // After a failed start it refuses to be told again.
  if (!located) setWasmPaths(folder)
  located = true
  if (!(await setBackend('wasm'))) throw new Error('The face runtime could not be loaded')
  return buildModel
}
