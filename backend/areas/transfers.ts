/*
 * Connects the app's calls about transfers between shops to the functions that move the stock. The
 * sending shop creates a transfer, confirms or cancels it, and looks it up with `findSent`. The
 * receiving shop looks it up with `findArrival` and confirms that it has come. Both sides use the
 * same orderSn, each within the caller's own shop.
 */
import { stockOutApi } from '../../src/api/stock-out'
import { paged } from '../lists'
import { on } from '../on'
import { once, short } from '../once'
import {
  addTransfer,
  arrivals,
  cancelTransfer,
  findArrival,
  findSent,
  receiveTransfer,
  rowsOf,
  sendTransfer,
  showArrival,
  showSent,
  transfers,
} from '../stock/transfers'

on(stockOutApi.getStockOutListApi, ({ status }, { shop }) =>
  paged(
    rowsOf(
      transfers(shop).map((row) => showSent(shop, row)),
      status,
    ),
  ),
)
on(stockOutApi.getStockOutDetailApi, ({ orderSn }, { shop }) => showSent(shop, findSent(shop, orderSn)))

// The reply holds just the orderSn. The text for the record looks the transfer up by it, to name
// the shop it goes to.
on(stockOutApi.createStockOutOrderApi, ({ requestId, ...sent }, caller) =>
  once(
    caller,
    requestId,
    () => ({ orderSn: addTransfer(caller.shop, caller.staff.name, sent).orderSn }),
    (said, { orderSn }) => `调拨到${short(showSent(caller.shop, findSent(caller.shop, orderSn)).shopName)} ${said}`,
  ),
)
on(stockOutApi.confirmStockOutOrderApi, ({ orderSn }, { shop, staff }) =>
  sendTransfer(shop, findSent(shop, orderSn), staff.name),
)
on(stockOutApi.cancelStockOutOrderApi, ({ orderSn }, { shop, staff }) =>
  cancelTransfer(shop, findSent(shop, orderSn), staff.name),
)

on(stockOutApi.getStockInListApi, ({ status }, { shop }) =>
  paged(
    rowsOf(
      arrivals(shop).map((one) => showArrival(shop, one)),
      status,
    ),
  ),
)
on(stockOutApi.getStockInDetailApi, ({ orderSn }, { shop }) => showArrival(shop, findArrival(shop, orderSn)))
on(stockOutApi.confirmOrderApi, ({ orderSn }, { shop, staff }) =>
  receiveTransfer(shop, findArrival(shop, orderSn), staff.name),
)
