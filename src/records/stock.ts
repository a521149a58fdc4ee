/** The kind of record behind a change of stock, as the stock's log counts it. */
export const StockRecord = { purchase: 1, order: 2, other: 3, stockTaking: 4 } as const
