/*
 * Answers two requests about flowers: the stock movements of one, each with the stock it left
 * behind, and the list of those on sale, by class. The log stores only changes, so the stock after
 * each is worked out from the present one.
 */
import { itemApi2 } from '../../src/api/item'
import { stockOutApi } from '../../src/api/stock-out'
import { yuan } from '../../src/utils/money'
import { byPlace, paged, period } from '../lists'
import { on } from '../on'
import { findMaterial, showMaterial } from '../stock/stock'

on(stockOutApi.getStockDetailApi, ({ id, page = '1', ...days }, { shop }) => {
  const material = findMaterial(shop, id)
  const { has } = period(days)
  // Counted back from what is there now, so that each line follows from the one below it.
  let left = material.stems
  const rows = shop.stockLog
    .filter(({ kind, productId }) => kind === 'item' && productId === material.id)
    .sort((a, b) => b.addTime.localeCompare(a.addTime) || b.id - a.id)
    .map((row) => {
      // The stock is noted before the change is undone. With 50 stems now and a latest change of
      // -10, that row shows 50 and the one before it 60.
      const after = { ...row, left }
      left -= row.num
      return after
    })
  // Days are filtered only after counting back. Dropping later rows first would leave their
  // changes in every older figure.
  const found = paged(
    rows.filter(({ addTime }) => has(addTime)),
    { page },
  )
  return {
    ...found,
    list: found.list.map((row) => ({
      addTime: row.addTime,
      ptStyle: shop.info.pfShopId > 0 ? 2 : 1,
      relateName: row.relateName,
      typeName: row.event,
      io: row.num > 0 ? 1 : 0,
      itemNum: yuan(Math.abs(row.num) / material.ratio),
      newStock: yuan(row.left / material.ratio),
      remark: row.remark,
      recordType: row.recordType,
      orderSn: row.orderSn,
    })),
  }
})

on(itemApi2.getFlowerListApi, ({ classId, ...query }, { shop }) => {
  // A classId that is missing, 0 or not a number selects all classes.
  const rows = shop.materials.filter((row) => !row.delStatus && (!Number(classId) || row.classId === Number(classId)))
  const page = paged(byPlace(rows), query)
  return { ...page, list: page.list.map((row) => ({ ...showMaterial(shop, row), itemName: row.name })) }
})
