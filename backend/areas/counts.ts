/*
 * Takes in stock counts, either booked at once or kept as drafts, and shows them again. The rules
 * for booking and merging lie in the stock helpers; here requests are unpacked and answered with
 * the count's orderSn, by which the detail and later draft changes find it. Booking and adding a
 * draft run inside once under their request id.
 */
import { inventoryApi } from '../../src/api/inventory'
import { paged } from '../lists'
import { on, onSuper } from '../on'
import { once } from '../once'
import { addDraft, bookCount, changeDraft, counts, findCount, showCount, showLines } from '../stock/counts'

on(inventoryApi.getCheckOrderListApi, ({ status }, { shop }) => {
  // A draft whose flowers are all booked waits for whoever still has it open.
  const rows = counts(shop).filter((count) => count.lines.length && (!status || count.status === status))
  // Times are compared as text, the latest change first.
  return paged(rows.toSorted((a, b) => b.updateTime.localeCompare(a.updateTime)).map(showCount))
})

on(inventoryApi.getCheckOrderDetailApi, ({ orderSn }, { shop }) => {
  const count = findCount(shop, orderSn)
  // itemInfo follows the spread, so the lines looked up in the shop are the ones sent.
  return { ...showCount(count), itemInfo: showLines(shop, count) }
})

onSuper(inventoryApi.checkOrderApi, ({ requestId, ...sent }, caller) =>
  once(
    caller,
    requestId,
    () => ({ orderSn: bookCount(caller.shop, caller.staff, sent).orderSn }),
    (said) => `盘点 ${said}`,
  ),
)

on(inventoryApi.savaCheckOrderDraftApi, ({ requestId, ...sent }, caller) =>
  once(
    caller,
    requestId,
    () => ({ orderSn: addDraft(caller.shop, caller.staff, sent).orderSn }),
    (said) => `盘点草稿 ${said}`,
  ),
)

on(inventoryApi.updateCheckOrderToDraftApi, ({ orderSn, ...sent }, { shop }) => ({
  orderSn: changeDraft(shop, orderSn, sent).orderSn,
}))
