/*
 * Wraps the confirming dialog and the delete request in `useSubmit`, and hands back just its
 * `submit`, which takes the note's id.
 */
import { useSubmit } from '@/components'
import { t } from '@/core'
import { showModal } from '@/platform'
import { deleteLearningNote } from '../requests'

/** Asks first; `onDeleted` runs once the note is gone. */
export function useNoteDeletion(onDeleted: () => unknown) {
  return useSubmit(
    async (Id: string) => {
      const confirmed = await showModal({
        content: t('pages.courseNote.components.noteCard.deleteConfirm'),
        confirmText: t('pages.courseNote.components.noteCard.confirm'),
        showCancel: true,
      })
      // Tells a declined dialog from a finished deletion, which returns nothing.
      if (!confirmed) return false
      await deleteLearningNote({ Id })
    },
    {
      // The id keeps the deletions of different notes apart.
      subject: (Id) => `deletion of note ${Id}`,
      done: onDeleted,
      success: t('global.delete.sucess'),
      failure: t('global.delete.fail'),
    },
  ).submit
}
