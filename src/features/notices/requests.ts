import { noticeApi } from '@/api/notices'
import { wrap } from '@/core'

export const getStudentNoticeList = wrap(noticeApi.GetStudentNoticeList)
export const getIsReadNotices = wrap(noticeApi.GetIsReadNotices)
export const getNoticeInfo = wrap(noticeApi.GetNoticeInfo)
export const getDialogNoticeList = wrap(noticeApi.GetDialogNoticeList)
export const getCanDialog = wrap(noticeApi.GetCanDialog)

/** Nobody waits for it: after a failure the notice merely pops up again. */
export function addNoRemind(noticeId: string, module: number): void {
  wrap(noticeApi.AddNoRemind)({ ProjectId: noticeId, ModuleId: module }).catch(() => {})
}
