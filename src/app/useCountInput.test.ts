/*
 * Edits both count fields of one reactive record through `useCountInput`, checking that they work
 * separately and that an empty input leaves the old count standing.
 */
import { expect, it } from 'vitest'
import { reactive } from 'vue'
import { useCountInput } from './useCountInput'

it('a count field left empty keeps the count', () => {
  const customData = reactive({ bigCount: 2 as number | string, smallCount: 5 as number | string })
  const counts = useCountInput(customData)
  counts.initAllInput()
  expect([counts.isActive.value, counts.isFocus.value, counts.isActiveOne.value]).toEqual([true, true, false])
  counts.moveAllInput('')
  counts.moveAllInputOne('7')
  expect([counts.isActive.value, customData]).toEqual([false, { bigCount: 2, smallCount: '7' }])
  // Unlike leaving the field empty, this does write the empty text.
  counts.deleteInputVal()
  expect(customData.bigCount).toBe('')
})
