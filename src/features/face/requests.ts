import { trainingClassApi } from '@/api/classes'
import { faceCompareApi, facePhotoApi } from '@/api/face'
import { wrap } from '@/core'

export const getMyFacePhoto = wrap(facePhotoApi.GetMyFacePhoto)
export const getMyAuditHistory = wrap(facePhotoApi.GetMyAuditHistory)
export const uploadMyFacePhoto = wrap(facePhotoApi.UploadMyFacePhoto)

export const addCompare = wrap(faceCompareApi.AddCompare)
export const getResult = wrap(faceCompareApi.GetResult)
export const getResultLasSeconds = wrap(faceCompareApi.GetResultLasSeconds)

/** Links compares to a record that came into being after their check. */
export const changeFaceRecordId = (RecordId: string, CompareIds: string[]) =>
  wrap(faceCompareApi.ChangeRecordId)({ CompareIds, RecordId })

export const addFaceAuthRecord = wrap(trainingClassApi.AddFaceAuthRecord)
