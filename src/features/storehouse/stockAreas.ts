/** The areas of the backend whose calls may change what is in stock. */
export const stockAreas =
  'item product order refund wastage part purchase purchase-order cg-refund check-order stock-out stock-in scan-pay'.split(
    ' ',
  )
