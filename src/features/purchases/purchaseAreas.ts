/** Calls to these areas of the backend may change what purchases show. */
export const purchaseAreas = [
  'purchase',
  'purchase-order',
  'purchase-clear',
  'clear',
  'cg-refund',
  'product',
  'custom-recharge',
  'test-cashier',
]
