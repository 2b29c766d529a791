/*
 * Checks that evaluations from the assessment list and from the training classes end up in one
 * list, although some calls are refused. The mocked requests share a record of how many calls run
 * at once and which pages were asked for.
 */
import { expect, test, vi } from 'vitest'
import type { PageInfo } from '@/api/records'
import { gatherEvaluations } from './gatherEvaluations'

/**
 * Hoisted because `vi.mock` is moved to the top, above ordinary declarations.
 */
const server = vi.hoisted(() => ({ running: 0, mostAtOnce: 0, pages: [] as unknown[] }))

vi.mock('./requests', () => {
  const classes = Array.from({ length: 45 }, (_, index) => ({ ClassId: String(index) }))

  async function reply<Data>(data: Data | false) {
    server.mostAtOnce = Math.max(server.mostAtOnce, ++server.running)
    // Keeps the call running for a moment, so that a second one started without waiting would
    // raise `mostAtOnce` to 2.
    await Promise.resolve()
    server.running--
    return data || Promise.reject(new Error('refused'))
  }

  return {
    getStudentAssessList: ({ history }: { history: boolean }) =>
      reply(history && { List: [{ AssessId: 'old' }] }),
    getMyTrainingClass(_: unknown, { CurrentPageIndex: index = 0 }: PageInfo) {
      // Pages count from 0 and hold 30 classes, so the 45 classes need pages 0 and 1.
      server.pages.push(index)
      return reply({ List: classes.slice(index * 30, index * 30 + 30), TotalCount: 45 })
    },
    getAssess: ({ ClassId }: { ClassId: string }) =>
      reply(
        ClassId !== '1' && {
          ToAssess: ['0', '1', '44'].includes(ClassId),
          Assess: { AssessId: `of ${ClassId}`, SatifyId: 'form' },
          AssessResult: ClassId === '44' ? [{}] : [],
        },
      ),
  }
})

test('both sources are gathered one call at a time, past whatever fails', async () => {
  // The list without history and class 1 are refused, and the rest still arrives. Class 44, from
  // the second page, has a result and so counts as written.
  expect(await gatherEvaluations({ first: true, wanted: () => true })).toMatchObject([
    { AssessId: 'old' },
    { AssessId: 'of 0', AssessmentId: 'form', ProjId: '0', WriteResult: false },
    { AssessId: 'of 44', WriteResult: true },
  ])
  expect(server).toMatchObject({ mostAtOnce: 1, pages: [0, 1] })
})
