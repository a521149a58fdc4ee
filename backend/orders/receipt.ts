/** No printer is bound to the demo shop; the app says so, or leads to the printer settings. */
export const printReceipt = () => ({ hasNoPrint: 1 })
