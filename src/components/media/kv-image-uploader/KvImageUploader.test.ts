/*
 * Mounts the uploader over faked file functions and drives it by the events of its child
 * components. The fakes build their answers from what they are given, so path 'a' becomes 'id-a'
 * and a result shows which file it came from. The tests follow the items through failure, retry,
 * new ids from the owner, removal and cropping.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { getFileUrl, t, uploadFile } from '@/core'
import { overlays } from '@/platform/overlays'
import { PAGE } from '@/platform/pages/lifecycle'
import KvImageCropper from '../kv-image-cropper/KvImageCropper.vue'
import KvImageSource from '../kv-image-source/KvImageSource.vue'
import KvImageUploader from './KvImageUploader.vue'
import type { UploaderItem } from './uploads'

// Vitest lifts this above the imports, so the uploader already gets the mocked functions when it
// loads.
vi.mock('@/core/files')

beforeEach(() => {
  vi.mocked(getFileUrl).mockImplementation(async (id) => `https://files/${id}`)
  // The reset also forgets recorded calls, which the first test counts.
  vi.mocked(uploadFile)
    .mockReset()
    .mockImplementation(async ({ filePath }) => `id-${filePath}`)
})

function uploaderWith(props: InstanceType<typeof KvImageUploader>['$props']) {
  const page = { layer: document.createElement('div'), backHandlers: [] }
  const uploader = mount(KvImageUploader, { props, global: { provide: { [PAGE as symbol]: page } } })
  // Stands in for the phone's chooser, then waits until the promises that the pick set off have
  // settled.
  async function pick(...paths: string[]) {
    uploader.getComponent(KvImageSource).vm.$emit('pick', paths)
    await flushPromises()
  }
  return { uploader, pick }
}

const ids = (items: UploaderItem[]) => items.map(({ fileId }) => fileId)

it('hands out no ids while an upload has failed, and uploads only the rest at the next try', async () => {
  const { uploader, pick } = uploaderWith({})
  await pick('a', 'b')
  // Rejects one call only. Uploads start in the order of the grid, so it meets 'a', while 'b'
  // arrives.
  vi.mocked(uploadFile).mockRejectedValueOnce(new Error())
  await expect(uploader.vm.upload()).rejects.toMatchObject({ failed: [{ source: 'local', url: 'a' }] })
  expect(overlays.toast.value?.text).toBe(t('global.upload.fail'))
  expect(uploader.findAll('.failed')).toHaveLength(1)

  // Two calls at once share the upload that is under way: 'a' is sent once more, not twice, and
  // 'b' not at all.
  const [items] = await Promise.all([uploader.vm.upload(), uploader.vm.upload()])
  expect(items).toEqual(['id-a', 'id-b'].map((fileId) => ({ fileId, source: 'server', url: '' })))
  expect(vi.mocked(uploadFile).mock.calls.map(([{ filePath }]) => filePath)).toEqual(['a', 'b', 'a'])
  expect(uploader.findAll('img').map((picture) => picture.attributes('src'))).toEqual(['a', 'b'])
})

it('keeps picked files in front of new ids, and a file whose address cannot be had', async () => {
  const { uploader, pick } = uploaderWith({ fileIds: ['old'], limit: 3 })
  // With 'old' in place, a limit of 3 leaves room for two, so the third path is dropped.
  await pick('a', 'b', 'too many')
  expect(uploader.find('.add').exists()).toBe(false)

  vi.mocked(getFileUrl).mockRejectedValueOnce(new Error())
  // The one rejection meets 'x', which stays listed without an address. The second 'x' is dropped
  // as a duplicate, and 'old' goes because the new list lacks it.
  await uploader.setProps({ fileIds: ['x', 'y', 'x'] })
  expect(ids(await uploader.vm.upload())).toEqual(['id-a', 'id-b', 'x', 'y'])
})

it('does not bring a removed file back when the owner merely renders again', async () => {
  const { uploader } = uploaderWith({ fileIds: ['x', 'y'] })
  await uploader.get('.remove').trigger('click')
  // A new array with the same ids: comparing by identity would bring 'x' back.
  await uploader.setProps({ fileIds: ['x', 'y'] })
  expect(uploader.emitted('delete')).toMatchObject([[{ fileId: 'x' }]])
  expect(ids(await uploader.vm.upload())).toEqual(['y'])
})

it('puts a crop in the place of the picked picture, and uploads it at once', async () => {
  const { uploader, pick } = uploaderWith({ cropperFlag: true })
  await pick('whole')
  // New ids arrive between pick and crop. The crop must still find its own cell, which stays in
  // front because it is local.
  await uploader.setProps({ fileIds: ['arrived meanwhile'] })
  uploader.getComponent(KvImageCropper).vm.$emit('ok', 'cropped')
  await flushPromises()
  expect(uploader.emitted('uploaded')).toMatchObject([
    [[{ fileId: 'id-cropped' }, { fileId: 'arrived meanwhile' }], []],
  ])
})
