/*
 * Checks that the learning history opens on a sum and that picking a month requests that month
 * alone.
 */
import { archivesUserApi } from '../src/api/history'
import { expect, test } from './harness'

test('a chosen month is asked for on its own', async ({ app, demo }) => {
  await app.open('/pages/learningHistory/index')
  expect(demo.lastData(archivesUserApi.GetMonthDataByMonth)).toMatchObject({ IsSum: true })
  demo.answer(archivesUserApi.GetMonthDataByMonth, {
    ThisData: { TrainingHours: 10 },
    LastData: { TrainingHours: 7 },
  })
  // The new reply differs by 10 - 7 hours, which the page must show as 3.00.
  await app.tap('全年')
  await app.dialog.locator('.van-picker-column__item').nth(1).tap()
  await app.tap('确认')
  await expect(app.front.getByText('3.00')).toBeVisible()
  expect(demo.lastData(archivesUserApi.GetMonthDataByMonth)).toMatchObject({ Month: 12, IsSum: false })
})
