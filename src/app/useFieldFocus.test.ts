/*
 * Checks two input helpers: one empties a field on focus and restores its value if nothing is
 * typed, the other keeps a count whose field is left empty.
 */
import { expect, it } from 'vitest'
import { reactive, ref } from 'vue'
import { useCountInput } from './useCountInput'
import { useFieldFocus } from './useFieldFocus'

it('a focused field starts empty and keeps its old value when nothing is typed', () => {
  const form = ref<Record<string, any>>({ price: '12.5', stock: 3 })
  const { createFocusHandler, createBlurHandler } = useFieldFocus(form)
  createFocusHandler('price')()
  expect(form.value.price).toBe('')
  // Must come before the next focus: both fields share one remembered value, so focusing `stock`
  // first would put 3 into `price`.
  createBlurHandler('price')()
  createFocusHandler('stock')()
  form.value.stock = '8'
  createBlurHandler('stock')()
  expect(form.value).toEqual({ price: '12.5', stock: '8' })
})

it('a count field left empty keeps the count', () => {
  const customData = reactive({ bigCount: 2 as number | string, smallCount: 5 as number | string })
  const counts = useCountInput(customData)
  counts.initAllInput()
  expect([counts.isActive.value, counts.isFocus.value, counts.isActiveOne.value]).toEqual([true, true, false])
  // Ends the edit without writing, so `bigCount` stays 2.
  counts.moveAllInput('')
  counts.moveAllInputOne('7')
  expect([counts.isActive.value, customData]).toEqual([false, { bigCount: 2, smallCount: '7' }])
  counts.deleteInputVal()
  expect(customData.bigCount).toBe('')
})
