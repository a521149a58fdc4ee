import { mount } from '@vue/test-utils'
import { describe, expect, it } from 'vitest'
import { ref } from 'vue'
import DeliveryInput from '../places/DeliveryInput.vue'
import FreshInput from './FreshInput.vue'
import WeightInput from './WeightInput.vue'

describe('WeightInput', () => {
  function open(weight: number | string = 1) {
    const value = ref(weight)
    const page = mount({
      components: { WeightInput },
      setup: () => ({ value }),
      template: '<WeightInput v-model="value" />',
    })
    const box = page.get('input')
    return { value, box, buttons: page.findAll('button'), shown: () => box.element.value }
  }

  it.each([
    // typed, the weight and the box meanwhile, and after leaving the box
    ['12', 12, '12', 12],
    ['', '', '', 1],
    ['abc', 1, '1', 1],
    ['-', 1, '1', 1],
    ['0', 0, '0', 1],
    ['2.', 2, '2.', 2],
    ['2.7', 2.7, '2.7', 2],
  ])('"%s" is %j', async (typed, weight, shown, left) => {
    const { value, box, shown: inBox } = open(5)
    await box.setValue(typed)
    expect([value.value, inBox()]).toEqual([weight, shown])
    await box.trigger('blur')
    expect([value.value, inBox()]).toEqual([left, String(left)])
  })

  it('steps by one and stops at 1', async () => {
    const { value, buttons } = open('1')
    await buttons[0]!.trigger('click')
    expect(value.value).toBe('1')
    await buttons[1]!.trigger('click')
    expect(value.value).toBe(2)
    await buttons[0]!.trigger('click')
    expect(value.value).toBe(1)
  })
})

it('a field that keeps its value has the one that a colleague has saved while it was entered', async () => {
  const value = ref<number | string>(5)
  const page = mount({
    components: { FreshInput },
    setup: () => ({ value }),
    template: '<FreshInput v-model="value" />',
  })
  const box = page.get('input')
  await box.trigger('focus')
  expect([box.element.value, value.value]).toEqual(['', 5])
  value.value = 7
  await box.trigger('blur')
  expect([box.element.value, value.value]).toEqual(['7', 7])
})

it.each([
  ['', '8', ''],
  ['', '', ''],
  ['must', '8', 5],
])('"%s": whoever has typed "%s" and deletes leaves %j', async (must, typed, left) => {
  const value = ref<number | string>(5)
  const components = { FreshInput }
  const box = mount({ components, setup: () => ({ value }), template: `<FreshInput v-model="value" ${must} />` }).get(
    'input',
  )
  await box.trigger('focus')
  if (typed) await box.setValue(typed)
  await box.trigger('keydown', { key: 'Backspace' })
  if (typed) await box.setValue('')
  await box.trigger('blur')
  expect(value.value).toBe(left)
})

it('DeliveryInput takes a remark over only when it is confirmed', async () => {
  const value = ref('放前台')
  const page = mount({
    components: { DeliveryInput },
    setup: () => ({ value }),
    template: '<DeliveryInput v-model="value" title="跑腿备注" />',
  })
  const write = async (text: string, button: string) => {
    await page.get('.line').trigger('click')
    const box = page.get('textarea')
    expect(box.element.value).toBe(value.value)
    await box.setValue(text)
    await page.get(button).trigger('click')
  }
  await write('先打电话', '.van-dialog__cancel')
  expect(value.value).toBe('放前台')
  await write('', '.van-dialog__confirm')
  expect(value.value).toBe('')
  expect(page.get('.line').text()).toBe('跑腿备注请填写配送备注')
})
