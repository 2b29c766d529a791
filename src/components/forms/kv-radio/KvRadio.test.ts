/*
 * Mounts a group with two radios and checks their state and the updates the group emits.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { h } from 'vue'
import KvRadio from './KvRadio.vue'
import KvRadioGroup from './KvRadioGroup.vue'

it('a group reports every tap, also on the chosen radio, until it is disabled', async () => {
  const group = mount(KvRadioGroup, {
    props: { value: 0 },
    slots: { default: () => [0, 1].map((label) => h(KvRadio, { label })) },
  })
  const radios = group.findAll('[role=radio]')
  expect(radios.map((radio) => radio.attributes('aria-checked'))).toEqual(['true', 'false'])

  // The `value` prop stays 0 throughout, so the first tap hits the chosen radio and is still
  // reported. The tap after disabling adds nothing.
  for (const radio of radios) await radio.trigger('click')
  await group.setProps({ disable: true })
  await radios[1]!.trigger('click')
  expect(group.emitted('update:value')).toEqual([[0], [1]])
})
