const areas = (text: string) => text.split(' ')

const sales = areas('order order-item order-send order-clear refund settle scan-pay test-cashier')
const bought = areas('purchase purchase-order purchase-clear clear cg-refund custom-recharge ghs ghs-recharge')

/**
 * What pages show, and by which calls it may change: the first part of their paths. An endpoint says what it shows, and
 * everything that stands on it loads again after such a call; calls to its own area always count.
 *
 *   getItemList: get<ItemQuery, Paged<Material>>('/item/list', { shows: ['stock'] })
 */
export const changes = {
  /** How much there is of a flower or a bouquet, and what it costs. */
  stock: [
    ...sales,
    ...areas('item item-class product goods category wastage part purchase purchase-order cg-refund'),
    ...areas('check-order stock-out stock-in pd-goods'),
  ],
  orders: [...sales, ...areas('delivery intra-city hb work custom shop-admin')],
  /** What customers have, owe and have bought. */
  customers: [
    ...sales,
    ...areas('custom custom-recharge recharge recharge-sq deduct member-level user hb ps-method distribution'),
  ],
  /** What the shop has bought, and how it stands with its suppliers. */
  purchases: [...bought, ...areas('product stock-in test-cashier')],
  /** What the shop has been paid and has taken out. */
  money: [...sales, ...areas('cash recharge shop-money main-wallet main-invite')],
  /** Flowers on their way between the shop and its branches. */
  transfers: areas('stock-out stock-in'),
  /** The shop's branches, with their numbers. */
  shops: areas('shop-mobile'),
  /** Its name, what the person who is signed in may see there, and until when it has paid for the app. */
  account: areas('shop shop-admin merchant apply renew'),
  /** Florists who joined by the shop's code, and how long they have paid for. */
  invitedShops: areas('apply renew'),
  /** Articles are filed under the categories too. */
  articles: areas('pic-text'),
  tasks: areas('work order order-item order-send refund delivery intra-city'),
}

export type Shown = keyof typeof changes
