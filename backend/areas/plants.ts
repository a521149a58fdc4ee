/*
 * Books purchases of plants and counts of the stock, lists both, and shows how the stock of a
 * goods has moved. Forms that change the stock go through `once` with their requestId, so that a
 * form sent again gets the first answer and isn't booked twice. The lists and details read the
 * shop's records afresh on each call, and the show functions turn them into what the app gets.
 */
import { goodsApi } from '../../src/api/goods'
import { pdGoodsApi } from '../../src/api/pd-goods'
import { stockOutApi } from '../../src/api/stock-out'
import { paged, period } from '../lists'
import { on, onSuper, refuse } from '../on'
import { firstOf, once } from '../once'
import { bookPlantCount, plantCounts, showPlantCount } from '../stock/plantCounts'
import { buyPlants, findPlantPurchase, plantPurchases, showPlantPurchase } from '../stock/plantPurchases'
import { findGoods } from '../stock/stock'

on(goodsApi.cgPlant, ({ requestId, ...sent }, caller) => {
  const { shop, staff } = caller
  function buy() {
    const { id, orderSn, realPrice } = showPlantPurchase(buyPlants(shop, staff, sent))
    return { id, orderSn, realPrice }
  }
  // The last function puts the earlier purchase into words for a form that changed under the same
  // requestId. It takes the names from the stored purchase, because the form at hand may have
  // others.
  return once(caller, requestId, buy, (_, { id, realPrice }) => {
    const plants = findPlantPurchase(shop, id).lines.map(({ name }) => name)
    return `采购 ${firstOf(plants)} ¥${realPrice}`
  })
})

on(goodsApi.getPlantCg, ({ status }, { shop }) => {
  // Newest first; of two purchases with the same time, the one with the higher id leads. toSorted
  // makes a copy, so the shop's own order stays.
  const rows = plantPurchases(shop).toSorted((a, b) => b.addTime.localeCompare(a.addTime) || b.id - a.id)
  const inState = (state: number) => rows.filter((row) => row.status === state)
  // The query's status is one above the stored one: '4' shows purchases with status 3. With 0, an
  // empty text or none, all are shown.
  const shown = Number(status) ? inState(Number(status) - 1) : rows
  // The counts are taken from all rows and not from those shown, so they stay the same whichever
  // state is picked.
  return {
    list: shown.map(showPlantPurchase),
    shop: {
      totalPurchaseOrder: rows.length,
      cgUnPay: inState(0).length,
      cgUnSend: inState(1).length,
      cgSending: inState(2).length,
      cgFinish: inState(3).length,
    },
  }
})

on(goodsApi.getPlantCgDetail, ({ id }, { shop }) => {
  const purchase = findPlantPurchase(shop, id)
  return { info: showPlantPurchase(purchase), itemList: purchase.lines }
})

on(goodsApi.printAll, ({ orderSn }, { shop }) => {
  // refuse doesn't return, so there is a purchase from here on.
  const purchase = plantPurchases(shop).find((row) => row.orderSn === orderSn) ?? refuse('采购单不存在')
  for (const { goodsId, name, num } of purchase.lines) console.log(`Label for ${name} #${goodsId}: ${num} copies`)
})

on(pdGoodsApi.getPdGoodsList, ({ status }, { shop }) => {
  // Without a status the counts of every state are listed, the last changed first.
  const rows = plantCounts(shop).filter((count) => !status || count.status === status)
  return paged(rows.toSorted((a, b) => b.updateTime.localeCompare(a.updateTime)).map(showPlantCount))
})

on(pdGoodsApi.getPdGoodsInfo, ({ orderSn }, { shop }) => {
  const count = plantCounts(shop).find((row) => row.orderSn === orderSn) ?? refuse('盘点单不存在')
  return { info: showPlantCount(count), goodsList: count.lines }
})

// Only the order number is kept as the answer. It is also all that the words for a repeated form
// need, so the count isn't looked up again.
onSuper(pdGoodsApi.createGdGoods, ({ requestId, ...sent }, caller) =>
  once(
    caller,
    requestId,
    () => ({ orderSn: bookPlantCount(caller.shop, caller.staff, sent).orderSn }),
    (said) => `盘点 ${said}`,
  ),
)

on(stockOutApi.goodsStockChange, ({ id, page = '1', ...days }, { shop }) => {
  const goods = findGoods(shop, id)
  const { has } = period(days)
  // The log has rows of other kinds too, so the id is compared together with the kind. filter
  // gives a new array, and sorting that in place leaves the log in its order.
  const rows = shop.stockLog
    .filter(({ kind, productId, addTime }) => kind === 'goods' && productId === goods.id && has(addTime))
    .sort((a, b) => b.addTime.localeCompare(a.addTime) || b.id - a.id)
  // Cut to the page first, so that only the rows on it are turned into the app's form.
  const shown = paged(rows, { page })
  // The sign of num goes into io: 1 for more, 0 for less, -1 for no change. A num of -5 that
  // leaves 3 becomes io 0, goodsNum 5 and newStock 3.
  return {
    ...shown,
    list: shown.list.map(({ addTime, relateName, event, num, left, remark, recordType, orderSn }) => ({
      addTime,
      ptStyle: shop.info.pfShopId > 0 ? 2 : 1,
      relateName,
      typeName: event,
      io: num ? Number(num > 0) : -1,
      goodsNum: Math.abs(num),
      newStock: left,
      remark,
      recordType,
      orderSn,
    })),
  }
})
