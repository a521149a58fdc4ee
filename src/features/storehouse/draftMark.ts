import { storage } from '@/platform/storage'
import type { Selection } from '@/selection'

type Counts = [id: number, bigCount: number, smallCount: number][]

/** Remembers what a draft held when it was last loaded or saved: a list that differs has counts that are not saved yet. */
export function draftMark(cart: Selection, orderSn: string) {
  const key = `countDraft_${orderSn}`
  const marked = () => storage.getJson<Counts>(key) ?? []
  const counts = (): Counts =>
    cart.selectList.map(({ id, bigCount, smallCount }) => [Number(id), Number(bigCount), Number(smallCount)])
  return {
    set: () => storage.setJson(key, counts()),
    drop: () => storage.remove(key),
    hasNews: () => cart.selectList.length > 0 && JSON.stringify(marked()) !== JSON.stringify(counts()),
    /** Flowers that have left the draft were booked by another count: their old counts must not be booked after it. */
    dropBooked(draft: { id: number }[]) {
      const isBooked = (id: unknown) =>
        marked().some(([known]) => known === Number(id)) && !draft.some((line) => line.id === Number(id))
      const left = cart.selectList.filter(({ id }) => !isBooked(id))
      if (left.length < cart.selectList.length) cart.save(left)
      storage.setJson(
        key,
        marked().filter(([id]) => !isBooked(id)),
      )
    },
  }
}
