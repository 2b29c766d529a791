// What the two face models are made of. The build gives the model loader this list in the place of its own
// (tools/vite/faceModels.ts), which names every operation and would make the tracker three times as large.
import { addConfig } from '@tensorflow/tfjs-backend-wasm/dist/kernels/Add'
import { depthwiseConv2dNativeConfig } from '@tensorflow/tfjs-backend-wasm/dist/kernels/DepthwiseConv2dNative'
import { fusedConv2DConfig } from '@tensorflow/tfjs-backend-wasm/dist/kernels/FusedConv2D'
import { identityConfig } from '@tensorflow/tfjs-backend-wasm/dist/kernels/Identity'
import { maxPoolConfig } from '@tensorflow/tfjs-backend-wasm/dist/kernels/MaxPool'
import { padV2Config } from '@tensorflow/tfjs-backend-wasm/dist/kernels/PadV2'
import { preluConfig } from '@tensorflow/tfjs-backend-wasm/dist/kernels/Prelu'
import { reluConfig } from '@tensorflow/tfjs-backend-wasm/dist/kernels/Relu'
import { reshapeConfig } from '@tensorflow/tfjs-backend-wasm/dist/kernels/Reshape'
import { sigmoidConfig } from '@tensorflow/tfjs-backend-wasm/dist/kernels/Sigmoid'
import { registerKernel } from '@tensorflow/tfjs-core'

export { add } from '@tensorflow/tfjs-core/dist/ops/add'
export { clone } from '@tensorflow/tfjs-core/dist/ops/clone'
export { depthwiseConv2d } from '@tensorflow/tfjs-core/dist/ops/depthwise_conv2d'
export * as fused from '@tensorflow/tfjs-core/dist/ops/fused/conv2d'
export { maxPool } from '@tensorflow/tfjs-core/dist/ops/max_pool'
export { pad } from '@tensorflow/tfjs-core/dist/ops/pad'
export { prelu } from '@tensorflow/tfjs-core/dist/ops/prelu'
export { relu } from '@tensorflow/tfjs-core/dist/ops/relu'
export { reshape } from '@tensorflow/tfjs-core/dist/ops/reshape'
export { sigmoid } from '@tensorflow/tfjs-core/dist/ops/sigmoid'
// The loader names this one itself.
export { scalar } from '@tensorflow/tfjs-core/dist/ops/scalar'

const KERNELS = [
  addConfig,
  depthwiseConv2dNativeConfig,
  fusedConv2DConfig,
  identityConfig,
  maxPoolConfig,
  padV2Config,
  preluConfig,
  reluConfig,
  reshapeConfig,
  sigmoidConfig,
]
KERNELS.forEach(registerKernel)
