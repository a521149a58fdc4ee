/** Status codes by name. The backend sends numbers as well as texts: compare with `String(status)`. */

/** The kind of a goods row; the in-bill price change has its own. */
export const COMMODITY_TYPE = { COMMON: '01', CHANGE: '02' } as const

/** The tabs of the stock-warning pages. */
export const STOCK_TYPE = { WARN: '01', MANAGE: '02' } as const

/** Stock-in. */
export const PUT_STATUS = { CONFIRM: '1', DONE: '2', CANCEL: '3' } as const

/** Stock-out. */
export const OUT_STATUS = { CONFIRM: '1', DONE: '2', CANCEL: '3' } as const

export const PURCHASE_ORDER_STATUS = { CONFIRM: '1', UNDIS: '2', DIS: '3', DONE: '4' } as const

/** Stock-taking. */
export const INVENTORY_STATUS = { DRAFT: '1', DONE: '2' } as const

export const ORDER_STATUS = {
  ALL: '0',
  NOPAY: '1',
  UNDIS: '2',
  DIS: '3',
  NOTICE: '4',
  CANCEL: '5',
  DONE: '6',
} as const
