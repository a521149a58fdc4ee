import { ref } from 'vue'
import { pageTo } from '@/app/pageTo'
import { pick } from '@/app/pick'
import { usePage } from '@/app/usePage'
import { toast } from '@/platform/dialogs'
import { type Item, type Profile, useEntryDialog, useSelection } from '@/selection'
import { yuan } from '@/utils/money'
import { billPicksKey, readPicks, total, type XjData } from '@/selection/colours'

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

export type Bill = ReturnType<typeof useBill>

/**
 * A bill being put together for one customer. The pages for flower materials and for bouquets fill the same list, take
 * each other's place, and both lead to the bill's confirmation.
 */
export function useBill(list: Profile, fromType: 'item' | 'hs') {
  const page = usePage<BillQuery>()
  const { option } = page
  const books = Number(option.book) > 0
  const cart = useSelection(books ? { ...list, stock: 'off' } : list, option.customId)
  const entry = useEntryDialog(cart)
  const cartItemShow = ref(false)

  if (option.customName) page.setTitle(option.customName)

  /** Another page of the same bill takes this one's place. */
  function handOn(url: string, from?: 'item' | 'hs') {
    pageTo({ url, query: { ...billQuery(option), fromType: from }, type: 2 })
  }

  /** A mixed flower: how many it is follows from the colours that are picked on a page of their own. */
  async function goToSpecialVariety(item: Item) {
    // After a scan the list may come late.
    if (!page.isOnTop()) return
    if (!(Number(item.stock) > 0)) return toast('没有库存')
    const { stock, id: productId, itemId: ptItemId } = item
    const prices = { price: yuan(item.price), userPrice: yuan(item.userPrice) }
    const query = { ...billQuery(option), stock, ...prices, productId, ptItemId }
    const picked = await pick<XjData>('/admin/item/xj', query)
    if (picked?.cancel) cart.remove(item)
    else if (picked) cart.put({ ...cart.info(item), bigCount: picked.stock, smallCount: 0, userPrice: picked.price })
  }

  /** Picked colours add up to their flower's count, so that changes through them alone. */
  function change(item: Item, how: () => unknown) {
    if (total(readPicks(billPicksKey(option.customId), item.itemId))) goToSpecialVariety(cart.info(item))
    else how()
  }

  return {
    option,
    /** For what the backend lists the goods. */
    requestType: books ? 'book' : 'kd',
    cart,
    entry,
    cartItemShow,
    handOn,
    goToSpecialVariety,

    step: (row: Item, move: 'add' | 'sub') => change(row, () => cart.step(row, move)),
    edit: (row: Item) => change(row, () => entry.open(row)),
    /** One unit more of a flower whose barcode was read; then the list shows what is on the bill. */
    scan: (item: Item) =>
      change(item, () => {
        if (cart.scan(item) || cart.find(item)) cartItemShow.value = true
      }),

    confirmToSave() {
      if (!cart.selectList.length) toast('请选择花材')
      else if (!(Number(option.customId) > 0)) toast('请选择客户')
      else handOn('/admin/billing/affirm', fromType)
    },
  }
}
