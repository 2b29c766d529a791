import { expect, test } from 'vitest'
import { parseAddress, toAddress } from './address'

test('query values arrive exactly as they were put in', () => {
  const query = {
    signs: 'x&faceAuthRandom=false#100% a+b?',
    chinese: '《用户协议》\n第二行',
    long: '长'.repeat(100_000),
    empty: '',
    flag: false,
    number: 0,
    textLikeFlag: 'true',
    textLikeNumber: '12',
    textLikeNull: 'null',
    textLikeRecord: '{"a":1}',
    quoted: '"a"',
    record: { list: [1, '2'], nothing: null },
  }
  const address = new URL(`https://app.example/#${toAddress('/pages/a/b', query)}`).hash
  expect(parseAddress(address)).toEqual({ path: '/pages/a/b', query })
})

test('absent values are left out, and plain ones read plainly', () => {
  expect(toAddress('/pages/a', { tab: true, id: 'a-1', none: null, gone: undefined })).toBe(
    '/pages/a?tab=true&id=a-1',
  )
})

test('a link written by hand keeps its ids, and a mangled one does not throw', () => {
  expect(parseAddress('#pages/a?id=007&big=12345678901234567890&bad=%E4%').query).toMatchObject({
    id: '007',
    big: '12345678901234567890',
  })
})
