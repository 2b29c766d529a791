/*
 * Builds the row actions for a share in the author's list and carries their results back into that
 * list. Editing happens on another page, so the edited share is remembered here until `shareSaved`
 * arrives, and is then patched in place. Withdrawing and deleting send a request and leave the row
 * to their `done` handlers. The returned function marks each action with `stay`, and the handlers
 * here close the sheet themselves.
 */
import { ExperienceState, type ExperienceInfo } from '@/api/experience'
import { useSubmit, type PagedListState, type RowAction } from '@/components'
import { formatDate, navigateTo, t, serverNow } from '@/core'
import { onEvent, onReturn } from '@/platform'
import { deleteShares, getExperienceInfos, unpublishShare } from '../requests'

/** What the author can do with a share of this list, by its state. */
export function useShareActions(list: PagedListState<ExperienceInfo>, closeSheet: () => void) {
  let edited: ExperienceInfo | undefined

  function edit(share: ExperienceInfo) {
    edited = share
    return navigateTo('/pages/experience/operate/operate', { id: share.ExperienceId })
  }

  onEvent('shareSaved', async (ExperienceId) => {
    // Taken before the await, since a return to the page may clear `edited` while the details are
    // being fetched.
    const share = edited
    if (!share) return
    closeSheet()
    const saved = await getExperienceInfos({ ExperienceId }).catch(() => null)
    // A failed fetch leaves no `Info`, which `Object.assign` skips, so the id and time are still
    // updated. They come last to win over those in `Info`.
    Object.assign(share, saved?.Info, { ExperienceId, CreateTime: formatDate(serverNow()) })
  })

  // After an edit that was given up, the next save is another share's.
  onReturn(() => (edited = undefined))

  const { submit: withdraw } = useSubmit(
    async (share: ExperienceInfo) => {
      await unpublishShare(share.ExperienceId)
    },
    {
      subject: (share) => share,
      done(_, share) {
        // Changed on the row itself, so that `actionsFor` offers editing and deletion next without
        // a reload of the list.
        share.State = ExperienceState.Unpublished
        closeSheet()
      },
      success: t('pages.experience.cancelSubmitSuccess'),
      failure: t('pages.experience.cancelSubmitFailed'),
    },
  )

  const { submit: remove } = useSubmit(
    async (share: ExperienceInfo) => {
      await deleteShares([share.ExperienceId])
    },
    {
      subject: (share) => share,
      done(_, share) {
        list.remove(share)
        closeSheet()
      },
      success: t('pages.experience.deleteSuccess'),
      failure: t('pages.experience.deleteFailed'),
    },
  )

  function actionsFor(share: ExperienceInfo): RowAction[] {
    const deletion = { label: t('global.delete'), danger: true, run: () => remove(share) }
    switch (share.State) {
      case ExperienceState.Published:
      case ExperienceState.Unpublished:
        return [{ label: t('global.edit'), run: () => edit(share) }, deletion]
      case ExperienceState.Rejected:
        return [{ label: t('pages.experience.resubmit'), run: () => edit(share) }, deletion]
      case ExperienceState.Audit:
        // A share in audit can neither be edited nor deleted until it has been withdrawn.
        return [{ label: t('pages.experience.cancelSubmit'), run: () => withdraw(share) }]
      default:
        return []
    }
  }

  return (share: ExperienceInfo) => actionsFor(share).map((action) => ({ ...action, stay: true }))
}
