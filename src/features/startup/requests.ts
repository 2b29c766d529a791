import {
  agreementApi,
  IN_SERVICE,
  loginCheckApi,
  UPDATE_STATE_FILE,
  type ServerUpdateState,
} from '@/api/startup'
import { systemStore, wrap, serverNow } from '@/core'
import { httpRequest, isSuccess } from '@/platform'

export const getAgreementList = wrap(agreementApi.GetAgreementList)
export const saveAgree = wrap(agreementApi.SaveAgree)
export const isNeedTwoStepAuth = wrap(loginCheckApi.IsNeedTwoStepAuth)
export const isNeedChangePassword = wrap(loginCheckApi.IsNeedChangePassword)

/** Never fails: a state file that is missing or unreadable means that the deployment is in service. */
export async function getServerUpdateState(): Promise<ServerUpdateState> {
  try {
    const { status, body } = await httpRequest({
      url: `${systemStore.apiMain}${UPDATE_STATE_FILE}?t=${serverNow()}`,
    })
    if (isSuccess(status)) return { ...(JSON.parse(body) as ServerUpdateState) }
  } catch {
    // As if there were no file.
  }
  return { State: IN_SERVICE }
}
