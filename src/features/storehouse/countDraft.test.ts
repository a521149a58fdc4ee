/*
 * Plays the work of several people on one draft through `countDraft` and a real selection. `read`
 * fills the list and stores what was read, the cart is then changed, and the difference between
 * the two decides what a later `read` keeps.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it } from 'vitest'
import { type CountDetail, recounted } from '@/records/stock'
import { lists, useSelection } from '@/selection'
import { countDraft, countsOf } from './countDraft'

// Both tests use PD1, and what was read is stored under that number, so leftovers of one would
// pass for known counts in the other.
beforeEach(() => {
  localStorage.clear()
  setActivePinia(createPinia())
})

it('shows what a colleague has changed in a draft beside what was changed here', () => {
  const cart = useSelection(lists.inventory, 'PD1')
  const note = { remark: '' }
  const draft = countDraft(cart, note, 'PD1')
  const read = (remark: string, ...lines: [id: number, bigNum: number][]) =>
    draft.read({ remark, itemInfo: lines.map(([id, bigNum]) => ({ id, bigNum, smallNum: 0 })) } as CountDetail)
  const count = (id: number, bigCount: number) => cart.put({ id, bigCount, smallCount: 0 } as any)
  const shown = () => cart.selectList.map(({ id, bigCount }) => [id, bigCount])

  read('早上', [1, 1], [2, 2], [3, 3], [4, 4])
  count(1, 9)
  count(4, 9)
  cart.remove({ id: 2 })
  // A colleague has counted 2 and 3 anew, added 5, and 4 has been booked.
  read('晚上', [1, 1], [2, 7], [3, 8], [5, 5])
  expect(note.remark).toBe('晚上')
  // 1 keeps the 9 from here, 2 stays removed despite the colleague's 7, 3 was untouched and takes
  // the 8, and 4 follows the draft's lines, which no longer hold it.
  expect(shown()).toEqual([
    [1, 9],
    [3, 8],
    [5, 5],
    [4, 9],
  ])
  // The backend will say so: it hears that 4 had been in the draft.
  expect(JSON.parse(draft.old().oldItemInfo).map(({ productId }: any) => productId)).toEqual([1, 2, 3, 5, 4])
})

it('sends what is changed back after a lost answer, for the draft may hold the change', () => {
  const cart = useSelection(lists.inventory, 'PD1')
  const note = { remark: '' }
  const draft = countDraft(cart, note, 'PD1')
  draft.read({ remark: '早上', itemInfo: [1, 2].map((id) => ({ id, bigNum: 3, smallNum: 0 })) } as CountDetail)
  const count = (id: number, bigCount: number) => cart.put({ id, bigCount, smallCount: 0 } as any)
  const changed = () => {
    const { oldRemark, oldItemInfo } = draft.old()
    return [[...recounted(JSON.parse(oldItemInfo), countsOf(cart.selectList))], note.remark !== oldRemark]
  }
  const change = (bundles: number, remark: string) => {
    count(1, bundles)
    note.remark = remark
  }
  change(5, '晚上')
  expect(changed()).toEqual([[1], true])
  // This stores -1 bundles for 1 and no remark, so that going back to 3 and "早上" still differs
  // from what is known.
  draft.tries()
  change(3, '早上')
  expect(changed()).toEqual([[1], true])
})
