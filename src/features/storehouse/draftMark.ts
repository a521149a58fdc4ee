import { storage } from '@/platform/storage'
import type { Selection } from '@/selection'

/** Remembers what a draft held when it was last loaded or saved: a list that differs has counts that are not saved yet. */
export function draftMark(cart: Selection, orderSn: string) {
  const key = `countDraft_${orderSn}`
  const counts = () =>
    JSON.stringify(cart.selectList.map(({ id, bigCount, smallCount }) => [id, Number(bigCount), Number(smallCount)]))
  return {
    set: () => storage.setJson(key, counts()),
    drop: () => storage.remove(key),
    hasNews: () => cart.selectList.length > 0 && storage.getJson(key) !== counts(),
  }
}
