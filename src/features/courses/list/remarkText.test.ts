/*
 * Checks that markup is reduced to its words, while comparison signs in plain text survive.
 */
import { expect, test } from 'vitest'
import { remarkText } from './remarkText'

test.each([
  ['<p>先通风，<b>再检测</b></p><p>后作业&nbsp;</p>', '先通风，再检测 后作业'],
  ['压力<0.5 MPa、温度>60 ℃', '压力<0.5 MPa、温度>60 ℃'],
  ['P<Q 时泄压', 'P<Q 时泄压'],
])('the remark %s reads %s', (remark, words) => {
  expect(remarkText(remark)).toBe(words)
})
