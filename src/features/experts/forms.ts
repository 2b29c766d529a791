import { useSubmit } from '@/components'
import { navigateBack, t } from '@/core'

export const LONGEST_TEXT = 300

/** The save of a question or an answer. */
export const useSend = (save: () => Promise<void>) =>
  useSubmit(save, {
    success: t('pages.expert.answer.edit.success'),
    failure: t('global.submit.fail'),
    leave: navigateBack,
    delay: 1000,
  }).submit
