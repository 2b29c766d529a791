import { reactive } from 'vue'
import { useStored } from '@/core'

/** The preferences of the answering pages, and the picture that the image page shows. The keys have three t. */
export const answerSettings = reactive({
  /** In rpx. */
  fontSize: useStored('answerSettting-fontSize', 32),
  /** Whether an answer moves on to the next question. */
  switch: useStored('answerSettting-switch', true),
  currentImage: useStored('answerSettting-currentImage', ''),
})

declare global {
  interface AppEvents {
    imageShow: void
  }
}
