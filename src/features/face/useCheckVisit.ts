import { ref } from 'vue'
import type { CompareSubject } from '@/api/face'
import { navigateBack, redirectTo, uploadBase64Image, useAlive } from '@/core'
import { compressBase64Image, emitEvent, onUnload, showToast } from '@/platform'
import { awaitVerdict, type Verdict } from './compare'
import type { DialogAction, DialogName } from './dialogs'
import { storeFaceRecord, storeFaceRecordList } from './faceRecord'
import { addCompare, getMyFacePhoto } from './requests'

/** What the face-check page shows: one of the two captures, a wait, or a dialog. */
export type Stage = 'lookup' | 'native' | 'H5' | 'matching' | DialogName

const COMPRESS_SIZE = 20

/** One visit of the face-check page, from the photo lookup to the result for the launcher. */
export function useCheckVisit(subject: CompareSubject<string>, launcherId: string, isFixed: boolean) {
  const alive = useAlive()
  const stage = ref<Stage>('lookup')
  const compareIds: string[] = []
  let lookedUp = false
  let attempt = 0
  let leaving = false

  const going = () => alive() && !leaving

  function fail(dialog: DialogName, compareId?: string) {
    if (!going()) return
    storeFaceRecord({ ...subject, result: 'error', compareId })
    stage.value = dialog
  }

  function leave() {
    if (!going()) return
    leaving = true
    void navigateBack(1, { wait: true })
  }

  async function start() {
    stage.value = lookedUp ? 'native' : 'lookup'
    if (lookedUp) return
    const info = await getMyFacePhoto({}).catch(() => undefined)
    if (stage.value !== 'lookup') return
    if (!info || !subject.ModuleId || !subject.ProjectId) return fail('error')
    lookedUp = true
    if (info.FacePhotoId) stage.value = 'native'
    else fail('photo', '')
  }

  async function createCompare(base64: string) {
    const jpeg = await compressBase64Image({ base64, compressSize: COMPRESS_SIZE })
    const { state, fid } = await uploadBase64Image(jpeg, 'jpg')
    if (state !== 'success' || !going()) return
    return (await addCompare({ ...subject, ModuleId: Number(subject.ModuleId), SourceId: fid })).Id
  }

  function conclude(verdict: Verdict, compareId: string) {
    if (verdict !== 'pass' && verdict !== 'reviewed') return fail(verdict, compareId)
    if (verdict === 'reviewed') showToast('人脸验证失败，由于管理员修改了识别结果，所以允许参加')
    storeFaceRecord({ ...subject, result: 'pass', compareId })
    leave()
  }

  /** Goes on under the cancel dialog, and ends only with the page or with the next picture. */
  async function compare(base64: string) {
    const mine = ++attempt
    const current = () => going() && mine === attempt
    stage.value = 'matching'
    const compareId = await createCompare(base64).catch(() => undefined)
    if (compareId) compareIds.push(compareId)
    if (!current()) return
    if (!compareId) return fail('error')
    const verdict = await awaitVerdict(compareId, subject, current)
    if (current()) conclude(verdict, compareId)
  }

  const actions: Record<DialogAction, () => unknown> = {
    retry: start,
    back() {
      if (!isFixed) return leave()
      showToast('不允许退出认证，正在重新尝试')
      return start()
    },
    register: () => redirectTo('/pages/personal/face-camera/face-camera'),
    settings: () => (stage.value = 'settings'),
  }

  onUnload(() => {
    if (!leaving) return
    storeFaceRecordList(compareIds)
    emitEvent('kv-face-popup-result', launcherId)
  })
  void start()

  return { stage, actions, compare, fail }
}
