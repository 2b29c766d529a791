/*
 * Types into a mounted stepper whose `value` prop stays 8.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import KvStepper from './KvStepper.vue'

it('reports only whole numbers within its bounds, without getting in the way of typing', async () => {
  const stepper = mount(KvStepper, { props: { value: 8, min: 5, max: 20 } })
  const field = stepper.get('input')
  for (const text of ['', '1', '15.5', '99']) {
    await field.setValue(text)
    expect(field.element.value).toBe(text)
  }
  // While typing, 99 is reported as 20 but left in the field. Leaving the field shows the 20
  // without reporting it again.
  await field.trigger('blur')
  expect(field.element.value).toBe('20')
  expect(stepper.emitted('update:value')).toEqual([[5], [15], [20]])
})
