/*
 * Deletes a learning note after a confirming dialog and tells the outcome in a toast.
 */
import { t } from '@/core'
import { showModal, showToast } from '@/platform'
import { deleteLearningNote } from '../requests'

/** Asks first; `onDeleted` runs once the note is gone. */
export async function deleteNote(Id: string, onDeleted: () => unknown): Promise<void> {
  const confirmed = await showModal({
    content: t('pages.courseNote.components.noteCard.deleteConfirm'),
    confirmText: t('pages.courseNote.components.noteCard.confirm'),
    showCancel: true,
  })
  if (!confirmed) return
  try {
    // Awaited, so that the success toast and `onDeleted` come only after the request has
    // succeeded.
    await deleteLearningNote({ Id })
    showToast(t('global.delete.sucess'))
    onDeleted()
  } catch {
    showToast(t('global.delete.fail'))
  }
}
