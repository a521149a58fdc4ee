import { storage } from '@/platform/storage'
import { type CountDetail, type Counted, recounted, takeOver } from '@/records/stock'
import type { Row, Selection } from '@/selection'

/** What was counted, as the backend takes it. */
export const countsOf = (rows: readonly Row[]): Counted[] =>
  rows.map(({ id, bigCount, smallCount }) => ({ bigNum: bigCount, smallNum: smallCount, productId: id }))

interface Known {
  /** Missing when it was sent, and may stand there or not. */
  remark?: string
  counts: Counted[]
}

const unsure = -1

/**
 * The list and the remark of a draft in which several people count. The phone remembers what it has read there: what
 * differs has been changed here, and stays when the draft is read again.
 */
export function countDraft(cart: Selection, note: { remark: string }, orderSn: string) {
  const key = `countRead_${orderSn}`
  const known = (): Known => storage.getJson<Known>(key) ?? { remark: '', counts: [] }

  return {
    /** What goes along with the list, so that the backend knows what was changed here. */
    old: () => ({ oldRemark: known().remark, oldItemInfo: JSON.stringify(known().counts) }),
    forget: () => storage.remove(key),

    /**
     * What was changed here goes out. Until the draft is read again it may stand there or not, so that it counts as
     * changed even when it is changed back.
     */
    tries() {
      const { remark, counts } = known()
      const changed = recounted(counts, countsOf(cart.selectList))
      storage.setJson(key, {
        remark: note.remark === remark ? remark : undefined,
        counts: [
          ...counts.filter(({ productId }) => !changed.has(Number(productId))),
          ...[...changed].map((productId) => ({ productId, bigNum: unsure })),
        ],
      })
    },

    read(draft: CountDetail) {
      const { remark, itemInfo } = draft
      const mine = cart.selectList
      // An empty list hasn't been read here yet, or was cleared to begin anew.
      const before = mine.length ? known() : { remark: note.remark, counts: [] }
      const changed = recounted(before.counts, countsOf(mine))
      const rows = itemInfo.map(({ bigNumStock, smallNumStock, bigNum, smallNum, ...line }) => ({
        ...line,
        name: line.itemName,
        bigNum: Number(bigNumStock),
        smallNum: Number(smallNumStock),
        bigCount: Number(bigNum),
        smallCount: Number(smallNum),
      }))
      cart.save(takeOver<Row>(rows, mine, changed))
      if (note.remark === before.remark) note.remark = remark
      // Of a flower that was counted anew here the backend must know that it had been in the draft: it may be booked.
      const lost = before.counts.filter(
        ({ productId: id }) => cart.find({ id }) && !rows.some((row) => row.id === Number(id)),
      )
      storage.setJson(key, { remark, counts: [...countsOf(rows), ...lost] })
      return draft
    },
  }
}
