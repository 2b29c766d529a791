/*
 * Walks a small company tree held in memory and compares the names, lowest first, for every type.
 * The orphan's parent does not exist and the loop is its own parent, so both walks must end by
 * themselves.
 */
import { expect, test } from 'vitest'
import type { Company } from '@/api/people'
import { companyPath } from './companyPath'

const companies: Company[] = [
  { CompanyId: 1, CompanyName: 'root' },
  { CompanyId: 2, CompanyName: 'top', ParentId: 1, CustomerEnd: 1 },
  { CompanyId: 3, CompanyName: 'branch', ParentId: 2 },
  { CompanyId: 4, CompanyName: 'department', ParentId: 3 },
  { CompanyId: 5, CompanyName: 'orphan', ParentId: 99 },
  { CompanyId: 6, CompanyName: 'loop', ParentId: 6 },
]
/**
 * Ids start at 1 and indexes at 0. Parent 99 finds nothing and rejects.
 */
const lookUp = async (id: number) => companies[id - 1] ?? Promise.reject(new Error('not found'))

// With type 3, limit 2 stops after two names, while limit 9 is never reached because the walk ends
// at 'top'. With type 4, 'root' has no parent and shows itself, but 'orphan' names one that cannot
// be found and shows nothing.
test.each([
  [0, 4, 0, 'department'],
  [1, 4, 0, 'department branch top root'],
  [1, 5, 0, 'orphan'],
  [1, 6, 0, 'loop'],
  [2, 4, 0, 'department branch'],
  [2, 2, 0, 'top'],
  [3, 4, 0, 'department'],
  [3, 4, 2, 'department branch'],
  [3, 4, 9, 'department branch top'],
  [4, 4, 0, 'branch'],
  [4, 1, 0, 'root'],
  [4, 5, 0, ''],
] as const)('type %i of company %i, limit %i: %s', async (type, id, limit, names) => {
  expect((await companyPath(id, { type, limit }, lookUp)).join(' ')).toBe(names)
})
