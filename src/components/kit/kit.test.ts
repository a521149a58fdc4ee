/*
 * Mounts the modal and the date sheet already open and checks what they report. Both leave their
 * state to the page: they emit events, and the props here stay as they were given.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, describe, expect, it, vi } from 'vitest'
import AppModal from './AppModal.vue'
import DateSheet from './DateSheet.vue'

// The modals are attached to the document, so what is left of them is removed before the next test
// looks for elements.
afterEach(() => document.body.replaceChildren())

describe('AppModal', () => {
  const open = (props: Partial<InstanceType<typeof AppModal>['$props']> = {}, body?: string) =>
    mount(AppModal, { attachTo: document.body, props: { show: true, ...props }, slots: body ? { default: body } : {} })

  it('reports its buttons and the mask by position and leaves the closing to the page', async () => {
    const modal = open({ title: '存入金额' })
    for (const part of ['.van-dialog__confirm', '.van-dialog__cancel', '.van-overlay'])
      await modal.get(part).trigger('click')
    // The confirming button reports 1, while the cancelling one and the mask both report 0.
    expect(modal.emitted('click')).toEqual([[1], [0], [0]])
    expect(modal.get('.van-dialog').isVisible()).toBe(true)
  })

  it('keeps to the buttons it is given', async () => {
    // An empty `cancelText` removes that button altogether.
    const modal = open({ content: '还没有设置支付密码', cancelText: '', okText: '去设置', maskClosable: false })
    expect(modal.findAll('button').map((button) => button.text())).toEqual(['去设置'])
    await modal.get('.van-overlay').trigger('click')
    expect(modal.emitted('click')).toBeUndefined()
  })

  it('puts the cursor into its first field', async () => {
    // The checkbox comes first but takes no text, so the cursor goes to the input behind it.
    open({}, '<input type="checkbox" /><input id="amount" /><textarea />')
    await flushPromises()
    expect(document.activeElement?.id).toBe('amount')
  })
})

describe('DateSheet', () => {
  it.each([
    ['month', '2023-11'],
    ['day', '2024-02-29'],
    ['minute', '2024-05-01 00:05'],
    ['time', '23:59'],
  ] as const)('opens on the %s it is given', async (fields, value) => {
    const sheet = mount(DateSheet, { props: { show: true, fields, modelValue: value } })
    await flushPromises()
    // The wheels aren't touched, so the confirmed value is exactly what the sheet made of its
    // `modelValue`, such as the leap day in the table.
    await sheet.get('footer button').trigger('click')
    await flushPromises()
    expect(sheet.emitted('confirm')).toEqual([[value]])
    expect(sheet.emitted('update:show')).toEqual([[false]])
  })

  it.each([
    ['14:31', '14:40'],
    ['23:56', '23:50'],
  ])('at %s proposes %s of the same day', async (now, proposed) => {
    // Only `Date` is faked; real timers keep running for `flushPromises`. With steps of ten, 14:31
    // goes up to 14:40, but 23:56 would reach the next day and goes back to 23:50.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(`2027-01-01T${now}`) })
    const sheet = mount(DateSheet, { props: { show: true, fields: 'time', minuteStep: 10 } })
    await flushPromises()
    await sheet.get('footer button').trigger('click')
    await flushPromises()
    expect(sheet.emitted('confirm')).toEqual([[proposed]])
    vi.useRealTimers()
  })

  it('gives a period in order, whichever end was set first', async () => {
    const sheet = mount(DateSheet, {
      props: { show: true, range: true, modelValue: ['2024-05-09 10:00:00', '2024-05-01'] },
    })
    await flushPromises()
    await sheet.get('footer button').trigger('click')
    await flushPromises()
    // The two ends are swapped into order, and the time of day that one of them carried is
    // dropped.
    expect(sheet.emitted('confirm')).toEqual([[['2024-05-01', '2024-05-09']]])
  })
})
