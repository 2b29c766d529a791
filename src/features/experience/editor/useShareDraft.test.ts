/*
 * Runs the share editor's composable inside a mounted component, with its requests and the user's
 * info mocked, and checks what is sent on saving. Each test passes the id from `save` on to
 * `finish`, as the editor's two steps depend on that order.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { ExperienceState, SHARE_CATEGORIES } from '@/api/experience'
import { PAGE } from '@/platform/pages/lifecycle'
import { useShareDraft } from './useShareDraft'

/**
 * `vi.mock` is hoisted above the imports, so the mocks that its factories use must be created in
 * `vi.hoisted`.
 */
const { getMyInfo, saveResourceRelations, saveShare, getExperienceInfos } = vi.hoisted(() => ({
  getMyInfo: vi.fn(),
  saveResourceRelations: vi.fn(),
  saveShare: vi.fn(async () => ({ Id: 'saved' })),
  getExperienceInfos: vi.fn(async () => ({ Info: { ExperienceId: 'stored', AuthorId: 7 } })),
}))
vi.mock('@/core', async (original) => ({ ...(await original()), getMyInfo, saveResourceRelations }))
vi.mock('../requests', () => ({ saveShare, getExperienceInfos }))
vi.mock('../lastSave')

function editorOf(id?: string) {
  // Mounting runs `setup` synchronously, so this is assigned before the function returns it.
  let editor!: ReturnType<typeof useShareDraft>
  const page = { path: '/editor', query: { id } }
  mount(
    { setup: () => ((editor = useShareDraft(id)), () => null) },
    { global: { provide: { [PAGE as symbol]: page } } },
  )
  return editor
}

// Forgets the recorded calls but keeps the implementations, so `saveShare` still answers with
// 'saved'.
beforeEach(() => void vi.clearAllMocks())

test('a new share is not saved until its author is known', async () => {
  getMyInfo.mockRejectedValue(new Error('offline'))
  const { save, finish } = editorOf()
  await expect(save(ExperienceState.Published)).rejects.toThrow()
  expect(saveShare).not.toHaveBeenCalled()

  getMyInfo.mockResolvedValue({ Info: { UserId: 7, CompanyId: 2 } })
  await finish(await save(ExperienceState.Published), ExperienceState.Published)
  expect(saveShare.mock.lastCall).toMatchObject([{ Info: { AuthorId: 7, CompanyId: 2 } }])
  expect(saveResourceRelations).toHaveBeenCalledWith('saved', SHARE_CATEGORIES, [])
})

test('an edit leaves the stored category alone until one is reported', async () => {
  const { save, finish } = editorOf('stored')
  // Lets the stored share arrive and fill the form before it is saved.
  await flushPromises()
  await finish(await save(ExperienceState.Published), ExperienceState.Published)
  expect(saveShare).toHaveBeenCalled()
  // The form's category list is still empty here, and sending it could erase the stored one.
  expect(saveResourceRelations).not.toHaveBeenCalled()
})
