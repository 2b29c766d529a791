/*
 * Mounts the text fields and checks what they show against what they report. The main concern is
 * the gap between the two: a field may run ahead of its model during composition, and afterwards
 * it must fall back to the value its owner kept.
 */
import { mount, type DOMWrapper } from '@vue/test-utils'
import { describe, expect, it } from 'vitest'
import { h, nextTick, ref } from 'vue'
import KvFormRow from '../kv-form-row/KvFormRow.vue'
import KvInputPassword from '../kv-input-password/KvInputPassword.vue'
import KvInputTextarea from '../kv-input-textarea/KvInputTextarea.vue'
import KvInput from './KvInput.vue'

/**
 * Imitates typing: the native value changes first, because the handler reads it from the event's
 * target. The extra tick lets the field drop its typed text and show the model again.
 */
async function type(field: Omit<DOMWrapper<HTMLInputElement | HTMLTextAreaElement>, 'exists'>, text: string) {
  field.element.value = text
  await field.trigger('input')
  await nextTick()
}

/**
 * Plays an owner that passes each update through `accept` before storing it, so the stored value
 * can differ from the typed one.
 */
function boundInput(accept = (text: string) => text) {
  const value = ref('')
  const wrapper = mount(() =>
    h(KvInput, { value: value.value, 'onUpdate:value': (text) => (value.value = accept(text)) }),
  )
  return { value, wrapper, field: wrapper.get('input') }
}

describe('kv-input', () => {
  it('leaves half-typed pinyin alone, though the owner rewrites the value', async () => {
    const { value, field } = boundInput((text) => text.replace(/[a-z ]/g, ''))
    await field.trigger('compositionstart')
    await type(field, 'an quan')
    // During composition the typed text takes precedence over the model, so this write must not
    // reach the field.
    value.value = '别处'
    await nextTick()
    expect(field.element.value).toBe('an quan')

    field.element.value = '安全'
    await field.trigger('compositionend')
    expect(value.value).toBe('安全')
  })

  it('shows what the owner accepted', async () => {
    const { field } = boundInput((text) => text.replace(/\D/g, ''))
    await type(field, '12')
    // The owner turns `12a` back into `12`, so its value does not change at all. The field is
    // corrected only because the typed text is dropped after the tick.
    await type(field, '12a')
    expect(field.element.value).toBe('12')
  })

  it('takes Enter as a confirmation, except when it picks a candidate', async () => {
    const wrapper = mount(KvInput)
    // An Enter sent while composing belongs to the input method.
    await wrapper.get('input').trigger('keydown', { key: 'Enter', isComposing: true })
    expect(wrapper.emitted('confirm')).toBeUndefined()
    await wrapper.get('input').trigger('keydown', { key: 'Enter' })
    expect(wrapper.emitted('confirm')).toHaveLength(1)
  })

  it('offers to clear only a focused field that can be edited', async () => {
    const { value, wrapper, field } = boundInput()
    await type(field, 'abc')
    // There is text, but the field has not been focused yet.
    expect(wrapper.find('button').exists()).toBe(false)
    await field.trigger('focus')
    await wrapper.get('button').trigger('click')
    expect([value.value, field.element.value]).toEqual(['', ''])

    const locked = mount(KvInput, { props: { value: 'abc', readonly: true } })
    await locked.get('input').trigger('focus')
    expect(locked.find('button').exists()).toBe(false)
  })

  it('as a password field, is named by its row and reveals its text on demand', async () => {
    const row = mount(KvFormRow, { props: { label: '密码' }, slots: { default: () => h(KvInputPassword) } })
    const field = row.get('input')
    // The row supplies the id through injection, and the field takes it because it has no
    // `aria-label` of its own.
    expect(row.get('label').attributes('for')).toBe(field.attributes('id'))
    expect(row.find('.eye').exists()).toBe(false)
    await type(field, 'secret')
    expect(field.attributes('type')).toBe('password')
    await row.get('.eye').trigger('click')
    expect(field.attributes('type')).toBe('text')
  })
})

it('kv-input-textarea counts, and reports edits but not the text it was given', async () => {
  const wrapper = mount(KvInputTextarea, { props: { textValue: '阀门', maxlength: 4 } })
  // The given text is counted at once but causes no event.
  expect(wrapper.get('.counter').text()).toBe('2 /4')
  expect(wrapper.emitted('inputText')).toBeUndefined()

  await type(wrapper.get('textarea'), '阀门泄漏')
  expect(wrapper.emitted('inputText')).toEqual([['阀门泄漏']])
  // Four characters reach the `maxlength` of 4, which marks the count as full.
  expect(wrapper.get('.full').text()).toBe('4')
})
