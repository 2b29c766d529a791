/*
 * Checks which scanned texts lead to a course, class or exam, and that all others give undefined
 * instead of throwing.
 */
import { expect, it } from 'vitest'
import { readScannedLink } from './scannedLink'

const site = 'https://codes.example.com/'

// A value ends at its second '=', so 'e7=x' gives 'e7'. The link may be encoded whole or in part,
// and a numeric id becomes a string.
it.each([
  [`${site}?a=1&b=ExaminationFormalExam&c=e7=x`, { kind: 'exam', id: 'e7' }],
  [encodeURIComponent(`${site}?a=1&b=ResourceCourseStudy&c={"id1":"c1"}`), { kind: 'course', id: 'c1' }],
  [`${site}?a=1&b=TrainClassFormal&c=%7B%22classId%22:12%7D`, { kind: 'class', id: '12' }],
])('reads %s', (text, target) => {
  expect(readScannedLink(text, site)).toEqual(target)
})

// The first link lacks only the slash before '?', as the base address must match exactly. The last
// holds a broken escape, which makes decoding throw.
it.each([
  `${site.slice(0, -1)}?a=1&b=ExaminationFormalExam&c=e7`,
  `${site}?a=1&b=ExaminationFormalExam`,
  `${site}?a=1&b=Unknown&c=1`,
  `${site}?a=1&b=ResourceCourseStudy&c=no-json`,
  `${site}?a=1&b=ResourceCourseStudy&c=null`,
  `${site}?a=1&b=TrainClassFormal&c={"classId":{}}`,
  `${site}?a=1&b=ExaminationFormalExam&c=%E0`,
])('refuses %s', (text) => {
  expect(readScannedLink(text, site)).toBeUndefined()
})
