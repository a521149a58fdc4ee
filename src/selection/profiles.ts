import { isPriceless } from './rows'
import type { Profile } from './types'

const materialSearch = { quiet: /^(.|[fhzlbc]s|yj|[粉红黄紫绿白橙银]色)$/u, byId: true }
const goodsSearch = { quiet: /^(.|[fhzlb]s|yj)$/u, initialsOnly: true }
const storefrontSearch = { quiet: /^(.|[fhzlbcy]s|[粉红黄紫绿白橙银]色)$/iu }
const plainSearch = { quiet: /^(.|[fhzlbc]s|[粉红黄紫绿白橙银]色)$/iu }

const noCount = '请填写数值'

/** Lists of one job, such as a customer's bill. */
const picks: Omit<Profile, 'type'> = {
  keyed: 'job',
  stored: true,
  restores: true,
  stock: 'refuse',
  price: 'own',
  weighs: 'bundles',
  fields: { bigCount: 0, smallCount: 0, userPrice: 0, aboutPrice: 0, totalPrice: 0, remark: '', assignSeat: 1 },
  typedCounts: true,
  sounds: true,
  refreshes: ['bigPrice', 'smallPrice', 'stock', 'bigNum', 'smallNum'],
  entry: { noCount },
  search: materialSearch,
  clear: { asks: '确认清除购物车？' },
}

/** Goods that are made, bought or counted by the piece. */
const pieces: Omit<Profile, 'type'> = {
  ...picks,
  stock: 'off',
  bundlesOnly: true,
  entry: { noCount, fresh: true },
  search: goodsSearch,
  clear: { asks: '确认清除？' },
}

/** Purchase carts and the other lists of a page type. */
const cart: Omit<Profile, 'type'> = {
  keyed: 'page',
  sameRow: 'classId',
  stored: true,
  restores: true,
  stock: 'cap',
  price: 'list',
  weighs: 'bundles',
  fields: { bigCount: 0, smallCount: 0, autoPrice: 0, itemPrice: '' },
  typedCounts: false,
  sounds: false,
  refreshes: [],
  entry: {},
  search: storefrontSearch,
  clear: {},
}

const supplierCart: Omit<Profile, 'type'> = {
  ...cart,
  keyed: 'supplier',
  sameRow: undefined,
  merges: true,
  price: 'offers',
  refreshes: (
    'price bigPrice smallPrice prePrice reachNum reachNumDiscount reachPrice discountPrice hjPrice skPrice ' +
    'hjDiscountPrice skDiscountPrice name itemName cover weight ratio bigUnit smallUnit ratioType smallRatio stock ' +
    'bigNum smallNum presell limitBuy itemRemark variety'
  ).split(' '),
}

const bill: Profile = {
  ...picks,
  type: 'bill',
  sameRow: 'property',
  entry: { noCount, price: 'checked', defaultPrice: (item) => (isPriceless(item) ? 0 : item.bigPrice) },
  clear: { asks: '确认清除购物车？', picks: 'xj' },
}

const ghsCart: Profile = {
  ...supplierCart,
  type: 'cg',
  entry: { overStock: 'stay' },
  clear: { asks: '确认清空购物车？', picks: 'ghsColorItem' },
}
const bookCart: Profile = { ...supplierCart, type: 'bookCg', stock: 'off' }
const purchase: Profile = { ...cart, type: 'purchase', stock: 'off', entry: { price: 'total' } }
const plainCart = { sameRow: 'classId', price: 'list', search: plainSearch } as const

/** The lists of chosen goods. A page may vary one: `{ ...lists.bill, stock: 'off' }` is a booking bill. */
export const lists = {
  /** A customer's bill (id: the customer), filled from flower materials … */
  bill,
  /** … from bouquets … */
  bouquetBill: { ...bill, clear: { ...bill.clear, asks: '确认清除？' } },
  /** … or from the whole catalogue; also on the bill's confirmation. */
  catalogueBill: { ...bill, weighs: 'stems', clear: { ...bill.clear, asks: '确认清除花材？' } },
  /** A bill that a customer places at another shop (id: the shop). */
  customer: {
    ...picks,
    type: 'customer',
    price: 'list',
    weighs: 'stems',
    entry: { overStock: 'fill' },
    clear: {},
  },
  /** Materials paid back without an order (id: the customer). */
  freeRefund: {
    ...picks,
    type: 'freeRefund',
    stock: 'off',
    entry: {
      noCount: '请填写数量',
      price: 'checked',
      defaultPrice: ({ bigPrice, price }) => Number(bigPrice) || price || 0,
      keepsPrice: true,
    },
  },
  wastage: { ...picks, type: 'wastage' },
  part: { ...picks, type: 'part' },
  /** A stock count (id: the draft's `orderSn`, or 0). */
  inventory: {
    ...picks,
    type: 'inventory',
    stock: 'off',
    weighs: 'stems',
    entry: { noCount, countsZero: true },
    clear: { asks: '确认清除花材？' },
  },
  /** The materials of a goods (id: the goods). */
  addGoodsSelectItem: {
    ...picks,
    type: 'addGoodsSelectItem',
    stock: 'off',
    weighs: 'stems',
    clear: { asks: '确认清除花材？' },
  },
  /** A purchase written down by hand (id: the supplier). */
  cg: { ...picks, type: 'cg', stock: 'off', entry: { noCount, price: 'free', convertsPrice: true } },

  flower: { ...pieces, type: 'flower' },
  pd: { ...pieces, type: 'pd', entry: { noCount, fresh: true, countsZero: true } },
  cgPlant: { ...pieces, type: 'cgPlant', entry: { noCount, price: 'checked', fresh: true } },
  addOrder: {
    ...pieces,
    type: 'addOrder',
    restores: false,
    entry: {
      noCount,
      price: 'checked',
      defaultPrice: ({ property, price, bigPrice }) => (Number(property) === 0 ? price : bigPrice),
      fresh: true,
    },
  },

  /** The purchase cart and the booking cart at a supplier (id: the supplier) … */
  ghsCart,
  bookCart,
  /** … and the same carts on the storefronts without offers. */
  plainGhsCart: { ...ghsCart, ...plainCart, clear: { picks: 'ghsColorItem' } },
  plainBookCart: { ...bookCart, ...plainCart },

  /** A purchase without a supplier, at what was paid for each row. */
  purchase,
  /** A list that is changed later on (id: its `orderSn`), until its page closes. */
  purchaseChange: { ...purchase, type: 'purchase_change', keyed: 'job', stored: false, restores: false },
  allotEx: { ...cart, type: 'allotEx', refreshes: picks.refreshes, entry: { overStock: 'fill' } },
  /** An order's own materials (id: the order), from the order sheet's hand-over until the page closes. */
  orderChange: {
    ...cart,
    type: 'order_change',
    keyed: 'job',
    stored: false,
    restores: false,
    entry: { overStock: 'fill' },
  },
  /** Goods sold in styles. */
  styledGoods: { ...cart, type: 'bill', stock: 'off', price: 'styles' },
} satisfies Record<string, Profile>
