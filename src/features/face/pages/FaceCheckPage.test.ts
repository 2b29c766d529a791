import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { registerRoutes, reLaunch } from '@/core'
import { everyRoute } from '@/core/navigation/everyRoute'
import { pages, PageStackView } from '@/platform'
import { getMyFacePhoto } from '../requests'
import { useFacePopup } from '../useFacePopup'
import FaceCheckPage from './FaceCheckPage.vue'

vi.mock('../requests')

test('the owner hears the result, and only after the page has closed', async () => {
  vi.mocked(getMyFacePhoto).mockResolvedValue({ FacePhotoId: '', AuditState: 'Pass' })
  let launcher!: ReturnType<typeof useFacePopup>
  const owner = {
    setup() {
      launcher = useFacePopup({ ModuleId: 310102, ProjectId: 'exam' })
      return () => null
    },
  }
  registerRoutes([
    everyRoute(owner),
    { '/pages/answer/facePopup/facePopup': async () => ({ default: FaceCheckPage }) },
  ])
  await reLaunch('/pages/index/index')
  const app = mount(PageStackView)

  const heard = launcher.open().then((outcome) => [outcome, pages.value.length])
  await flushPromises()
  await app.get('[role=dialog] button').trigger('click')

  expect(await heard).toEqual(['error', 1])
  app.unmount()
})
