/*
 * Checks the two orders of certificates and the cutting of a record's text.
 */
import { expect, test } from 'vitest'
import type { PositionCertificate } from '@/api/qualification'
import { byDate, byUrgency, recordParts } from './certificates'

/**
 * The start date comes under both spellings, and A has an empty one, which counts as no date.
 */
const held: PositionCertificate[] = [
  { CertProjName: 'D', CurrentState: 1, StarTime: '2024-05-01' },
  { CertProjName: 'C', CurrentState: 2, StartTime: '2021-01-01' },
  { CertProjName: 'B', CurrentState: 0 },
  { CertProjName: 'A', CurrentState: 4, StarTime: '' },
].map((certificate) => ({ ...certificate, CertTypeName: '' }))

const names = (list: PositionCertificate[]) => list.map(({ CertProjName }) => CertProjName).join('')

test('certificates are ordered by urgency, or by a date under either spelling', () => {
  expect(names(byUrgency(held))).toBe('CBAD')
  expect(names(byDate(held, 'StarTime', 'ASC'))).toBe('CDAB')
  // The direction turns the undated ones as well, so B comes before A, yet they still follow the
  // dated.
  expect(names(byDate(held, 'StarTime', 'DESC'))).toBe('DCBA')
})

test('a record is cut at full-width commas only', () => {
  expect(recordParts('获得证书，2024/01/02，备注')).toEqual({ title: '获得证书', detail: '2024-01-02' })
  expect(recordParts('a,b')).toEqual({ title: 'a,b' })
})
