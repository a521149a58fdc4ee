/*
 * Connects the forms for purchases written down by hand with the functions in byHand. Both ways of
 * writing go through placedOnce, so that a form sent again does not buy twice.
 */
import { purchaseApi } from '../../src/api/purchase'
import { yuan } from '../../src/utils/money'
import { on } from '../on'
import { changeWritten, findByNumber, flowersOf, showOrder, writeDebt, writeDown } from '../purchases/byHand'
import { placedOnce } from '../purchases/placedOnce'
import { findPurchase } from '../purchases/purchases'
import { findMaterial } from '../stock/stock'

// A form that names an orderSn changes that purchase; one without writes a new one.
on(purchaseApi.createPurchaseOrderApi, ({ requestId, ...form }, caller) =>
  placedOnce(caller, requestId, () => (form.orderSn ? changeWritten : writeDown)(caller.shop, form, caller.staff.name)),
)

on(purchaseApi.addVirtualCg, ({ requestId, ...form }, caller) =>
  placedOnce(caller, requestId, () => writeDebt(caller.shop, form, caller.staff.name)),
)

on(purchaseApi.getPurchaseDetailApi, ({ orderSn }: { orderSn?: string }, { shop }) =>
  showOrder(shop, findByNumber(shop, orderSn)),
)

on(purchaseApi.getCgItemList, ({ id }, { shop }) => {
  const list = flowersOf(findPurchase(shop, id)).map(({ productId, stems, itemPrice }) => {
    const { cost, ratio } = findMaterial(shop, productId)
    // Turns the price of a whole row into that of a bundle: 25 for 10 stems at 20 a bundle gives
    // 50. A row without stems gives 0 and avoids dividing by it.
    return { productId, bigPrice: stems ? yuan((itemPrice / stems) * ratio) : 0, cost }
  })
  return { list }
})
