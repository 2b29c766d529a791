/*
 * Checks which characters a note keeps, and how its course name is freed of the prefix.
 */
import { expect, test } from 'vitest'
import { bareCourseName, cleanText } from './noteTexts'

test.each([
  [' 先通风，再检测。 O2 = 21…— ', '先通风，再检测。 O2 = 21…— '],
  ['a-b:c_d😀<i>、（）', 'abcdi'],
])('cleans %j', (text, cleaned) => expect(cleanText(text)).toBe(cleaned))

// Without a "《" the index -1 is raised to 0, which keeps the whole name.
test.each([
  ['来自课程《动火作业》', '《动火作业》'],
  ['From course《Hot work》', '《Hot work》'],
  ['动火作业安全', '动火作业安全'],
  [null, ''],
])('shows the course of %j', (saved, shown) => expect(bareCourseName(saved)).toBe(shown))
