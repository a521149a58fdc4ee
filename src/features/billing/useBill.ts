import { ref } from 'vue'
import { pageTo } from '@/app/pageTo'
import { usePage } from '@/app/usePage'
import { toast } from '@/platform/dialogs'
import { type Profile, useEntryDialog, useSelection } from '@/selection'

/** What the pages of one bill are opened with and hand on to each other. */
export interface BillQuery {
  customId?: string
  customName?: string
  /** 0 for a new bill. */
  orderId?: string
  /** Not 0: goods are booked for later, whatever is in stock. */
  book?: string
  /** 1: the bill begins as one on account. */
  reduceStock?: string
}

export const billQuery = ({ customId, customName, orderId, book, reduceStock }: BillQuery) => ({
  customId: customId || 0,
  customName: customName || '',
  orderId: orderId || 0,
  book: book || 0,
  reduceStock: reduceStock || 0,
})

/**
 * A bill being put together for one customer. The pages for flower materials and for bouquets fill the same list, take
 * each other's place, and both lead to the bill's confirmation.
 */
export function useBill(list: Profile, fromType: 'item' | 'hs') {
  const { option, setTitle } = usePage<BillQuery>()
  const books = Number(option.book) > 0
  const cart = useSelection(books ? { ...list, stock: 'off' } : list, option.customId)
  const cartItemShow = ref(false)

  if (option.customName) setTitle(option.customName)

  /** Another page of the same bill takes this one's place. */
  function handOn(url: string, from?: 'item' | 'hs') {
    pageTo({ url, query: { ...billQuery(option), fromType: from }, type: 2 })
  }

  return {
    option,
    /** For what the backend lists the goods. */
    requestType: books ? 'book' : 'kd',
    cart,
    entry: useEntryDialog(cart),
    cartItemShow,
    handOn,

    showCartItem() {
      cartItemShow.value = !cartItemShow.value && cart.selectList.length > 0
    },

    confirmToSave() {
      if (!cart.selectList.length) toast('请选择花材')
      else if (!(Number(option.customId) > 0)) toast('请选择客户')
      else handOn('/admin/billing/affirm', fromType)
    },
  }
}
