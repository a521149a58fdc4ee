/*
 * Checks how the stored mark tells unsaved counts from those that were booked elsewhere.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it } from 'vitest'
import { lists, useSelection } from '@/selection'
import { draftMark } from './draftMark'

beforeEach(() => {
  localStorage.clear()
  setActivePinia(createPinia())
})

it('keeps counts that are not saved yet, but none that another count has booked since', () => {
  const cart = useSelection(lists.inventory, 'PD1')
  const mark = draftMark(cart, 'PD1')
  const count = (id: number, bigCount: number) => cart.put({ id, bigCount, smallCount: 0 } as any)
  const ids = () => cart.selectList.map(({ id }) => id)
  count(1, 3)
  count(2, 4)
  mark.set()
  expect(mark.hasNews()).toBe(false)
  count(2, 6)
  count(3, 1)

  // 1 is marked but missing from the draft, so it goes. 3 was never marked and stays.
  mark.dropBooked([{ id: 2 }])
  expect([ids(), mark.hasNews()]).toEqual([[2, 3], true])

  // Counted anew after that, it stays.
  count(1, 5)
  // The call before took 1 out of the mark, too, so its new count is now kept.
  mark.dropBooked([{ id: 2 }])
  expect(ids()).toEqual([2, 3, 1])
})
