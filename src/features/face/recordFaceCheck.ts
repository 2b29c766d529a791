import type { FaceCheckSource } from '@/api/classes'
import { getFaceRecordList } from './faceRecord'
import { linkCompares } from './linkCompares'
import { addFaceAuthRecord } from './requests'

/** Notes the check that has just ended with its class. Nobody waits for its compares to be linked to the note. */
export async function recordFaceCheck(
  classId: string,
  contentId: string,
  source: FaceCheckSource,
): Promise<void> {
  const compareIds = getFaceRecordList()
  const { Id } = await addFaceAuthRecord({ ClassId: classId, ContentId: contentId, Source: source })
  void linkCompares(Id, compareIds)
}
