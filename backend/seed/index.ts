import { readdirSync } from 'node:fs'
import { join } from 'node:path'
import { pathToFileURL } from 'node:url'
import type { ShopBooks, State } from '../shop'
import { putInOrder } from '../money/ledger'
import { putMoneyInOrder } from '../money/shopMoney'
import { accounts, shops } from './people'
import { sow } from './seeds'
import { wholesaleShops } from './wholesalers'
// The shop's past comes first: all other rooms build on it.
import './rooms/orders'

const rooms = join(import.meta.dirname, 'rooms')
for (const name of readdirSync(rooms).sort()) await import(pathToFileURL(join(rooms, name)).href)

/** What was played later may have happened earlier: it has taken customers' last visits back. */
function putVisitsInOrder({ customers, orders }: ShopBooks) {
  const byId = new Map(customers.map((customer) => [customer.id, customer]))
  for (const { customId, payTime, payStatus } of orders) {
    const customer = payStatus === 1 && byId.get(customId)
    if (!customer) continue
    if (payTime > customer.lastBuyTime) customer.lastBuyTime = payTime
    if (payTime > customer.visitTime) customer.visitTime = payTime
  }
}

/** Florists in the middle of a working day, and the wholesalers that they buy from. Times are counted back from now. */
export function openDemoShops(state: State) {
  state.accounts = accounts()
  state.shops = [...shops(state.accounts), ...wholesaleShops(state.accounts)]
  sow(state)
  // Each room has played its own past: together they are one.
  state.shops.forEach(putInOrder)
  state.shops.forEach(putMoneyInOrder)
  state.shops.forEach(putVisitsInOrder)
}
