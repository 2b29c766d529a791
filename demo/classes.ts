/*
 * Answers the class count with zeros and stores face check records, whose Id and userId are set
 * after the spread and override sent values.
 */
import { trainingClassApi, type FaceAuthRecord } from '../src/api/classes'
import { newId, serve, table } from './frame'

serve(trainingClassApi.GetClassCount, () => ({
  CanStudy: 0,
  Graduated: 0,
  AssessNumber: 0,
  AssessComplate: 0,
}))

export const faceAuthRecords = table<FaceAuthRecord & { Id: string; userId: number }>('Id')

serve(trainingClassApi.AddFaceAuthRecord, ({ user, data }) => ({
  Id: faceAuthRecords.add({ ...data, Id: newId(), userId: user.UserId }).Id,
}))
