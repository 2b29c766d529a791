/*
 * Mounts the popups and the select on a test page and uses them as a person would, by tapping
 * labels, turning a wheel row and going back. The tests check which events the owner hears and
 * whether the dialog is still there afterwards.
 */
import { flushPromises } from '@vue/test-utils'
import { describe, expect, it, vi } from 'vitest'
import { h, ref } from 'vue'
import { t } from '@/core'
import KvPopupBottom from '../kv-popup-bottom/KvPopupBottom.vue'
import KvPopup from '../kv-popup/KvPopup.vue'
import KvSelect from '../../forms/kv-select/KvSelect.vue'
import { mountPage } from '../../frames/mountPage'

describe('kv-popup', () => {
  it('opens by its method, confirms with the typed text and closes without a cancel', async () => {
    const dialog = ref<InstanceType<typeof KvPopup>>()
    const heard = { onConfirm: vi.fn(), onCancel: vi.fn() }
    const { screen, tap } = await mountPage(() => h(KvPopup, { ref: dialog, mode: 'textarea', ...heard }))
    dialog.value?.open()
    // Opening only sets a flag; the dialog is drawn and focused after the pending promises have
    // run.
    await flushPromises()
    expect(document.activeElement).toBe(screen.get('[role=dialog]').element)

    await screen.get('textarea').setValue('原因')
    await tap(t('global.confirm'))
    expect(heard.onConfirm).toHaveBeenCalledWith('原因')
    expect(heard.onCancel).not.toHaveBeenCalled()
    expect(screen.find('[role=dialog]').exists()).toBe(false)
  })

  it.each([false, true])('keeps the page on back and closes unless persistent (%s)', async (persistent) => {
    const open = ref(true)
    // The test plays the owner: it passes `open` in and writes each update back, so a close takes
    // effect.
    const { back } = await mountPage(() =>
      h(KvPopup, { persistent, open: open.value, 'onUpdate:open': (now) => (open.value = now) }),
    )
    // The popup uses up the first back either way. A persistent one stays and uses up the second
    // too; the other has closed, so the second back is no longer held.
    expect(await back()).toBe(true)
    expect(open.value).toBe(persistent)
    expect(await back()).toBe(persistent)
  })
})

describe('kv-popup-bottom', () => {
  // Confirming leaves the sheet open, while the other two buttons take it away. Each button must
  // raise its own event and no second one.
  it.each([
    ['global.confirm', 'ok', true],
    ['global.cancel', 'cancel', false],
    ['global.close', 'close', false],
  ] as const)('answers %s with %s alone', async (button, event, staysOpen) => {
    const heard: string[] = []
    const { screen, tap } = await mountPage(() =>
      h(KvPopupBottom, {
        open: true,
        // Vue puts `on` before an event's name, so a listener for `onOk` is called `onOnOk`.
        onOnOk: () => heard.push('ok'),
        onOnCancel: () => heard.push('cancel'),
        onOnClose: () => heard.push('close'),
      }),
    )
    await tap(t(button))
    expect(heard).toEqual([event])
    expect(screen.find('[role=dialog]').exists()).toBe(staysOpen)
  })
})

describe('kv-select', () => {
  it('opens past its gate, forgets a dismissed choice and hands over a confirmed one', async () => {
    // Refuses the first tap and lets all later ones through.
    const gate = vi.fn().mockReturnValueOnce(false).mockReturnValue(true)
    const onConfirm = vi.fn()
    const { screen, tap, back } = await mountPage(() =>
      h(KvSelect, { options: ['a', 'b', 'c'], value: [1], openMessage: gate, onConfirm }, () => 'face'),
    )
    // Rows count from 0, as the values do.
    const turnTo = (row: number) => screen.findAll('li')[row]!.trigger('click')

    await tap('face')
    expect(screen.find('[role=dialog]').exists()).toBe(false)
    await tap('face')
    await turnTo(2)
    // Going back drops row 2, so the next confirm hands over the given value, [1].
    await back()
    await tap('face')
    await tap(t('global.confirm'))
    await tap('face')
    await turnTo(0)
    await tap(t('global.confirm'))
    // Two confirms give two calls, each with one list of row numbers; the dismissed row 2 appears
    // in neither.
    expect(onConfirm.mock.calls).toEqual([[[1]], [[0]]])
  })
})
