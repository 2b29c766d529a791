/*
 * Puts the user's like or collect mark on a share through a toggle. `kind` picks both the action
 * that is sent and the toast keys, so 'like' switched off gives `pages.experience.unlikeSuccess`.
 */
import { ExperienceActionType } from '@/api/experience'
import { useToggle } from '@/components'
import { getMyInfo } from '@/core'
import { experienceUserAction } from './requests'

const ACTIONS = { like: ExperienceActionType.Like, collect: ExperienceActionType.Collect }

export async function act(State: number, ExperienceId: string, IsState: boolean) {
  // Awaited first, so nothing is sent when the user cannot be determined.
  const { Info } = await getMyInfo()
  await experienceUserAction({ State, ExperienceId, Creator: Info.UserId, IsState })
}

/** The user's like or collect mark on a share. */
export const useMark = (
  kind: keyof typeof ACTIONS,
  shareId: string,
  value: () => boolean | undefined,
  onChange?: (on: boolean) => void,
) =>
  useToggle({
    value,
    onChange,
    save: (on) => act(ACTIONS[kind], shareId, on),
    toasts: {
      on: `pages.experience.${kind}Success`,
      off: `pages.experience.un${kind}Success`,
      onFailed: `pages.experience.${kind}Failed`,
      offFailed: `pages.experience.un${kind}Failed`,
    },
  })
