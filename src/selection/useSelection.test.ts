/*
 * Pins down how a list of chosen goods behaves for different profiles: stock limits, sums, storage
 * keys, restoring, clearing and the answer to an order. The tests drive `useSelection` as a page
 * would and then look at three places: its getters, the Pinia store and browser storage. Dialogs
 * and sounds are mocked, so what the user would see or hear is read from the mocks' calls. Storage
 * must be filled before `useSelection` is called, because a list that restores does so at once.
 * The last test mounts cards to count their repaints.
 */
import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { h, nextTick, ref } from 'vue'
import { confirmed, toast } from '@/platform/dialogs'
import { hitRemind, noStockRemind } from '@/platform/sound'
import { storage } from '@/platform/storage'
import { useSelectionStore } from '@/stores/selection'
import { indexBy, lists, PickedItem, useSelection } from '.'
import type { Item, Profile } from './types'

// The user agrees to a question by default; a test that needs a refusal queues it for a single
// call.
vi.mock('@/platform/dialogs', () => ({ toast: vi.fn(), confirmed: vi.fn(async () => true) }))
vi.mock('@/platform/sound', () => ({ hitRemind: vi.fn(), noStockRemind: vi.fn() }))

// A fresh store and empty storage go together: a list left in either would be taken up by the next
// test that uses the same key. Clearing the mocks forgets their calls but keeps the agreeing
// answer of `confirmed`.
beforeEach(() => {
  localStorage.clear()
  vi.clearAllMocks()
  setActivePinia(createPinia())
})

/**
 * Gives an empty string when no toast has been shown, so silence can be compared like a message.
 */
const said = () => vi.mocked(toast).mock.lastCall?.[0] ?? ''
const counts = (rows: readonly Item[]) => rows.map(({ bigCount, smallCount }) => [bigCount, smallCount])

/** Two bundles and five stems in stock, ten stems to a bundle. */
const rose: Item = {
  id: 5,
  itemId: 77,
  classId: 2,
  ratio: 10,
  bigNum: 2,
  smallNum: 5,
  stock: 2.5,
  price: 11,
  bigPrice: 12,
  smallPrice: 1.5,
  weight: 2,
  variety: 1,
}

// `third`: what a third tap on plus leaves and says. `costs`: one bundle and four stems with an own price of 5.
// `weighs`: four stems.
it.each`
  list                    | key                       | storedAs                                    | third     | says            | costs | weighs | asks                  | picks
  ${'bill'}               | ${'bill_7'}               | ${'selectList_bill_target_7'}               | ${[2, 0]} | ${'库存不足哦'} | ${25} | ${0}   | ${'确认清除购物车？'} | ${'xj7'}
  ${'bouquetBill'}        | ${'bill_7'}               | ${'selectList_bill_target_7'}               | ${[2, 0]} | ${'库存不足哦'} | ${25} | ${0}   | ${'确认清除？'}       | ${'xj7'}
  ${'catalogueBill'}      | ${'bill_7'}               | ${'selectList_bill_target_7'}               | ${[2, 0]} | ${'库存不足哦'} | ${25} | ${0.8} | ${'确认清除花材？'}   | ${'xj7'}
  ${'customer'}           | ${'customer_7'}           | ${'selectList_customer_target_7'}           | ${[2, 0]} | ${'库存不足哦'} | ${18} | ${0.8} | ${''}                 | ${''}
  ${'wastage'}            | ${'wastage_7'}            | ${'selectList_wastage_target_7'}            | ${[2, 0]} | ${'库存不足哦'} | ${25} | ${0}   | ${'确认清除购物车？'} | ${''}
  ${'part'}               | ${'part_7'}               | ${'selectList_part_target_7'}               | ${[2, 0]} | ${'库存不足哦'} | ${25} | ${0}   | ${'确认清除购物车？'} | ${''}
  ${'freeRefund'}         | ${'freeRefund_7'}         | ${'selectList_freeRefund_target_7'}         | ${[3, 0]} | ${''}           | ${25} | ${0}   | ${'确认清除购物车？'} | ${''}
  ${'cg'}                 | ${'cg_7'}                 | ${'selectList_cg_target_7'}                 | ${[3, 0]} | ${''}           | ${25} | ${0}   | ${'确认清除购物车？'} | ${''}
  ${'inventory'}          | ${'inventory_7'}          | ${'selectList_inventory_target_7'}          | ${[3, 0]} | ${''}           | ${25} | ${0.8} | ${'确认清除花材？'}   | ${''}
  ${'addGoodsSelectItem'} | ${'addGoodsSelectItem_7'} | ${'selectList_addGoodsSelectItem_target_7'} | ${[3, 0]} | ${''}           | ${25} | ${0.8} | ${'确认清除花材？'}   | ${''}
  ${'flower'}             | ${'flower_7'}             | ${'selectList_flower_target_7'}             | ${[3, 0]} | ${''}           | ${5}  | ${0}   | ${'确认清除？'}       | ${''}
  ${'pd'}                 | ${'pd_7'}                 | ${'selectList_pd_target_7'}                 | ${[3, 0]} | ${''}           | ${5}  | ${0}   | ${'确认清除？'}       | ${''}
  ${'cgPlant'}            | ${'cgPlant_7'}            | ${'selectList_cgPlant_target_7'}            | ${[3, 0]} | ${''}           | ${5}  | ${0}   | ${'确认清除？'}       | ${''}
  ${'addOrder'}           | ${'addOrder_7'}           | ${'selectList_addOrder_target_7'}           | ${[3, 0]} | ${''}           | ${5}  | ${0}   | ${'确认清除？'}       | ${''}
  ${'ghsCart'}            | ${'cg_ghs_7'}             | ${'selectListcg_ghs_7'}                     | ${[2, 5]} | ${'库存还剩2'}  | ${17} | ${0}   | ${'确认清空购物车？'} | ${'ghsColorItem7'}
  ${'plainGhsCart'}       | ${'cg_ghs_7'}             | ${'selectListcg_ghs_7'}                     | ${[2, 5]} | ${'库存还剩2'}  | ${18} | ${0}   | ${''}                 | ${'ghsColorItem7'}
  ${'bookCart'}           | ${'bookCg_ghs_7'}         | ${'selectListbookCg_ghs_7'}                 | ${[3, 0]} | ${''}           | ${17} | ${0}   | ${''}                 | ${''}
  ${'plainBookCart'}      | ${'bookCg_ghs_7'}         | ${'selectListbookCg_ghs_7'}                 | ${[3, 0]} | ${''}           | ${18} | ${0}   | ${''}                 | ${''}
  ${'purchase'}           | ${'purchase'}             | ${'selectListpurchase'}                     | ${[3, 0]} | ${''}           | ${18} | ${0}   | ${''}                 | ${''}
  ${'allotEx'}            | ${'allotEx'}              | ${'selectListallotEx'}                      | ${[2, 5]} | ${'库存还剩2'}  | ${18} | ${0}   | ${''}                 | ${''}
  ${'orderChange'}        | ${'order_change_7'}       | ${''}                                       | ${[2, 5]} | ${'库存还剩2'}  | ${18} | ${0}   | ${''}                 | ${''}
  ${'styledGoods'}        | ${'bill'}                 | ${'selectListbill'}                         | ${[3, 0]} | ${''}           | ${11} | ${0}   | ${''}                 | ${''}
`(
  '$list has its keys, stock rule, totals and clearing',
  async ({ list, key, storedAs, third, says, costs, weighs, asks, picks }) => {
    const selection = useSelection(lists[list as keyof typeof lists], 7)
    // Reads the store directly under the expected key. Going through `selection.selectList` would
    // hide a wrong key, and would turn a missing list into an empty one.
    const kept = () => useSelectionStore().selectInfo[key]

    // The rose has two bundles and five stems. The third tap therefore asks for more than there
    // is: some lists stay at [2, 0], some fill up to [2, 5], and those without a stock limit go on
    // to [3, 0].
    for (let tap = 0; tap < 3; tap++) selection.step(rose, 'add')
    expect(counts(kept())).toEqual([third])
    expect(said()).toBe(says)
    // Compares all keys, so a list that isn't stored must leave nothing behind at all.
    expect(storage.keys()).toEqual(storedAs ? [storedAs] : [])
    if (storedAs) expect(storage.getJson(storedAs)).toEqual(kept())

    // Sets the counts outright, whatever the taps left. Of the expected sums, 18 is 12 for the
    // bundle plus 4 × 1.5 for the stems, and 17 is the same with the price of 11 for the bundle.
    selection.put({ ...rose, bigCount: 1, smallCount: 4, userPrice: 5 })
    expect(selection.allPrice).toBe(costs)
    // Four of the ten stems in a bundle that weighs 2 make 4 / 10 × 2 = 0.8. The missing bundle
    // count has to pass as zero.
    selection.put({ ...rose, bigCount: null, smallCount: 4 })
    expect(selection.allCount.weight).toBe(weighs)

    selection.step(rose, 'add')
    // Both kinds of picked colours are put down, whichever the list uses. The last check can then
    // tell that clearing took the list's own key and left the other one alone.
    storage.setJson('xj7', [])
    storage.setJson('ghsColorItem7', [])
    if (asks) {
      // Only the next question is refused; the call after it falls back to the agreeing mock. A
      // refusal must leave the row where it is.
      vi.mocked(confirmed).mockResolvedValueOnce(false)
      expect(await selection.removeFromSave()).toBe(false)
      expect(selection.selectList).toHaveLength(1)
    }
    expect(await selection.removeFromSave()).toBe(true)
    expect(vi.mocked(confirmed).mock.lastCall?.[0] ?? '').toBe(asks)
    // The store has to hold a real empty list here, as `kept` has no fallback for a missing one.
    expect(kept()).toEqual([])
    expect(storage.keys().sort()).toEqual(['ghsColorItem7', 'xj7'].filter((one) => one !== picks))
  },
)

describe('rows', () => {
  // The counts go from [1, 1] to [1, 0] to no row. The third minus finds nothing to change, so it
  // makes no sound, and neither does `put`: that leaves two sounds for four calls.
  it('steps the stems of a row that counts stems, and lets it go with the last one', () => {
    const bill = useSelection(lists.bill, 7)
    bill.put({ ...rose, bigCount: 1, smallCount: 1 })
    bill.step(rose, 'sub')
    expect(counts(bill.selectList)).toEqual([[1, 0]])
    bill.step(rose, 'sub')
    expect(bill.selectList).toEqual([])
    bill.step(rose, 'sub')
    expect(hitRemind).toHaveBeenCalledTimes(2)
  })

  // A count that is still being typed stays a string, or null for an empty field, so that the
  // input isn't rewritten under the user. Plus has to turn it into a number first: '12' becomes
  // 13, not '121'. The supplier's cart differs and stores numbers straight away, with 0 for an
  // empty field.
  it('keeps typed counts as they were typed, until plus or minus counts with them', () => {
    const count = useSelection(lists.inventory)
    count.put({ ...rose, bigCount: '12', smallCount: null })
    expect(counts(count.selectList)).toEqual([['12', null]])
    expect(hitRemind).not.toHaveBeenCalled()
    count.step(rose, 'add')
    expect(count.selectList[0]!.bigCount).toBe(13)

    const cart = useSelection(lists.ghsCart, 7)
    cart.put({ ...rose, bigCount: '12', smallCount: '' })
    expect(counts(cart.selectList)).toEqual([[12, 0]])
  })

  // The second `put` replaces the row and must not move it behind the one added later. The sum is
  // 2 × 9.5 for the first row plus 12 for the second, which is 31.
  it('sets an amount over an earlier one, with its price and remark, at the first place', () => {
    const bill = useSelection(lists.bill, 7)
    bill.step(rose, 'add')
    bill.step({ ...rose, id: 6 }, 'add')
    bill.put({ ...rose, bigCount: 2, userPrice: '9.5', remark: '去刺' })
    expect(bill.selectList[0]).toMatchObject({ id: 5, bigCount: 2, userPrice: '9.5', remark: '去刺', assignSeat: 1 })
    expect(bill.selectList[1]).toMatchObject({ id: 6, bigCount: 1, userPrice: 12 })
    expect(bill.allPrice).toBe(31)
  })

  it('tells a bouquet from the flower with the same number', () => {
    const bill = useSelection(lists.bill, 7)
    // Shares the rose's id and differs by `property`, which is part of what identifies a row on
    // this list. Were it left out, the three taps would end up in one row.
    const bouquet = { ...rose, property: 0, priceType: 1, bigPrice: 199 }
    bill.step(rose, 'add')
    bill.step(bouquet, 'add')
    bill.step(bouquet, 'add')
    expect(counts([bill.info(rose), bill.info(bouquet)])).toEqual([
      [1, 0],
      [2, 0],
    ])
    // One rose bundle at 12 and two bouquets at 199 make 12 + 398 = 410.
    expect(bill.allPrice).toBe(410)
  })

  it('bills no bouquet without a price', () => {
    const bill = useSelection(lists.bill, 7)
    const bouquet = { ...rose, property: 0, priceType: 0 }
    expect(bill.step(bouquet, 'add')).toBe(false)
    expect(said()).toBe('没价格商品')
    // A price agreed by hand lifts the refusal. The next tap brings an item without that price, so
    // it has to be taken from the row: 2 × 88 = 176.
    bill.put({ ...bouquet, bigCount: 1, userPrice: '88' })
    expect(bill.step(bouquet, 'add')).toBe(true)
    expect(bill.allPrice).toBe(176)
  })

  it('lowers a row that exceeds the stock, and refuses to raise it', () => {
    // Only the stock rule is switched off, so this list has the same key as the plain bill below.
    // That is how nine bundles get onto a list that allows two.
    const bill = useSelection({ ...lists.bill, stock: 'off' }, 7)
    bill.put({ ...rose, bigCount: 9 })
    const later = useSelection(lists.bill, 7)
    expect(later.hasNoStock).toBe(true)
    expect(later.step(rose, 'add')).toBe(false)
    expect(noStockRemind).toHaveBeenCalled()
    // Eight bundles are still too many, but minus must work all the same; otherwise the user could
    // never get the row back within the stock.
    expect(later.step(rose, 'sub')).toBe(true)
    expect(counts(later.selectList)).toEqual([[8, 0]])
  })

  it('starts a purchase only for goods with a whole bundle in stock', () => {
    const cart = useSelection(lists.ghsCart, 7)
    // Five loose stems are left, yet the first tap is refused: without a whole bundle no row is
    // opened. The message is a different one from that for a row that has reached its limit.
    expect(cart.step({ ...rose, bigNum: 0 }, 'add')).toBe(false)
    expect(said()).toBe('库存不足')
    expect(cart.selectList).toEqual([])
  })

  it.each([
    ['one unit more', { smallCount: 3 }, rose, [[0, 4]], ''],
    ['beyond the stock', { bigCount: 2, smallCount: 5 }, rose, [[2, 5]], '库存只剩2'],
    ['nothing left', {}, { ...rose, stock: 0, bigNum: 0, smallNum: 0 }, [], '没有货了'],
  ])('scans on a booking bill: %s', (_name, chosen, item, rows, says) => {
    const booking = useSelection({ ...lists.bill, stock: 'off' }, 7)
    // The bundle count starts at 0 and each case lays its own counts over it. The last case adds
    // none, so no row exists before the scan. Although the stock rule is off for this list,
    // scanning still heeds the stock.
    booking.put({ ...rose, bigCount: 0, ...chosen })
    booking.scan(item)
    expect(counts(booking.selectList)).toEqual(rows)
    expect(said()).toBe(says)
  })
})

describe('keeping', () => {
  it('comes back after a restart, purchases with one line for each goods', () => {
    const row = { ...rose, bigCount: 2, smallCount: 0 }
    // The same goods under another class, with its id as a string, as stored data may have it.
    // Merging has to see through both differences.
    const again = { ...rose, id: '5', classId: 9, bigCount: 3, smallCount: 1 }
    for (const key of [
      'selectListcg_ghs_7',
      'selectList_bill_target_7',
      'selectListallotEx',
      'selectList_pd_target_0',
      'selectList_addOrder_target_0',
    ]) {
      storage.setJson(key, [row, again])
    }
    // Two rows become one, with 2 + 3 bundles and 0 + 1 stems. The lists checked next don't merge
    // and keep both rows.
    expect(counts(useSelection(lists.ghsCart, 7).selectList)).toEqual([[5, 1]])
    expect(useSelection(lists.bill, 7).selectList).toHaveLength(2)
    expect(useSelection(lists.allotEx).selectList).toHaveLength(2)
    expect(useSelection(lists.pd).selectList).toHaveLength(2)

    // Chosen from two classes, a goods has a row in each: the card that was tapped shows it.
    const plain = useSelection(lists.plainGhsCart, 7)
    // This list shares its key with the merged cart above, so it starts with that one row of class
    // 2. Class 9 has no row yet and gets its own, counting from one.
    plain.step({ ...rose, classId: 9 }, 'add')
    expect(counts([plain.info(rose), plain.info({ ...rose, classId: 9 })])).toEqual([
      [5, 1],
      [1, 0],
    ])

    // This list doesn't restore by itself; the page has to call `restore`, which does nothing if
    // rows are already there.
    const goods = useSelection(lists.addOrder)
    expect(goods.selectList).toEqual([])
    goods.restore()
    expect(goods.selectList).toHaveLength(2)
  })

  it('follows a supplier who becomes known later', () => {
    storage.setJson('selectListcg_ghs_7', [{ ...rose, bigCount: 2, smallCount: 0 }])
    const ghsId = ref(0)
    const cart = useSelection(lists.ghsCart, ghsId)
    expect(cart.selectList).toEqual([])
    // The row is expected right away, without waiting for a tick, because the watchers on the key
    // and on the rows run synchronously.
    ghsId.value = 7
    expect(counts([cart.info(rose)])).toEqual([[2, 0]])
  })

  it('keeps each stock-taking draft apart from a new count', () => {
    useSelection(lists.inventory).step(rose, 'add')
    const draft = useSelection(lists.inventory, 'PD202401')
    // The draft's number is part of the key, while a count without an id is stored under 0.
    // Replacing the draft's rows therefore can't touch the new count.
    draft.save([{ ...rose, id: 8, bigCount: 4, smallCount: 0 }])
    expect(storage.keys().sort()).toEqual(['selectList_inventory_target_0', 'selectList_inventory_target_PD202401'])
    expect(useSelection(lists.inventory).selectList[0]!.id).toBe(5)
  })

  it('keeps what is typed beside it as long as there is something on it', () => {
    // The key is a plain string from here on and wouldn't follow a changing id; with the fixed 7
    // that does no harm.
    const { formKey } = useSelection(lists.cg, 7)
    useSelection(lists.cg, 7).step(rose, 'add')
    storage.set(formKey, '运费')
    const cart = useSelection(lists.cg, 7)
    expect(storage.get(formKey)).toBe('运费')
    cart.remove(rose)
    expect(storage.get(formKey)).toBe('')
    storage.set(formKey, '运费')
    // Taking up an empty list is enough to drop the text, as no draft is open. Removing the last
    // row and clearing the list do the same.
    useSelection(lists.cg, 7)
    expect(storage.get(formKey)).toBe('')
    storage.set(formKey, '运费')
    cart.clear()
    expect(storage.get(formKey)).toBe('')
  })

  it('takes over new prices, but neither counts nor a price that was agreed', () => {
    // Mixes values to be taken over with traps. The bill takes only the new bundle price and
    // ignores the 0 and the null; the supplier's cart also takes the 0, the reach price and the
    // name. `userPrice` must never come from here.
    const fresh = { ...rose, price: 0, bigPrice: 20, smallPrice: null, reachPrice: 8, name: '红玫瑰 A级', userPrice: 0 }
    const chosen = { ...rose, bigCount: 1, smallCount: 0, userPrice: 9 }
    const after = (profile: Profile, fields = {}) => {
      const selection = useSelection(profile, 7)
      // Replaces what the call before left, since several of these profiles share one key.
      selection.save([{ ...chosen, ...fields }])
      selection.refresh(indexBy([fresh]))
      return selection.selectList
    }
    expect(after(lists.bill)).toEqual([{ ...chosen, bigPrice: 20 }])
    // A price equal to the old bundle price was not agreed specially, so it moves along from 12 to
    // 20, unlike the 9 above.
    expect(after(lists.bill, { userPrice: rose.bigPrice })[0]!.userPrice).toBe(20)
    expect(after({ ...lists.bill, type: 'bouquets' }, { property: 0 })[0]!.bigPrice).toBe(12)
    expect(after(lists.ghsCart)).toEqual([{ ...chosen, price: 0, bigPrice: 20, reachPrice: 8, name: '红玫瑰 A级' }])
    expect(after(lists.purchase)).toEqual([chosen])
  })

  it('lets go what a refusal names as gone, and passes the refusal on', () => {
    const cart = useSelection(lists.wastage)
    cart.save([5, 6].map((id) => ({ ...rose, id, bigCount: 1, smallCount: 0 })))
    for (const refusal of [
      { code: 0, msg: '' },
      { code: 0, msg: '', gone: [5] },
    ]) {
      // The very refusal has to come out again, whether or not it names anything, so that the
      // caller can still handle it. Without `gone` the list stays as it is.
      expect(() => cart.dropGone(refusal)).toThrow(expect.objectContaining(refusal))
    }
    expect(cart.selectList.map(({ id }) => id)).toEqual([6])

    const bill = useSelection(lists.catalogueBill, 7)
    // A flower and a bouquet with the same id. The refusal names only the id, which means the
    // flower, so the bouquet has to stay.
    bill.save([0, 1].map((property) => ({ ...rose, property, bigCount: 1, smallCount: 0 })))
    expect(() => bill.dropGone({ code: 0, gone: [rose.id] })).toThrow()
    expect(bill.selectList.map(({ property }) => property)).toEqual([0])
  })

  it('loses by a late answer what went out, and nothing that was chosen since', () => {
    const bill = useSelection(lists.bill, 7)
    const choose = (id: number, bigCount: number) => bill.put({ ...rose, id, bigCount, smallCount: 0 })
    const chosen = () => bill.selectList.map(({ id, bigCount }) => [id, bigCount])
    choose(5, 1)
    choose(6, 1)
    storage.setJson(bill.formKey, { sendCost: 6 })
    // Remembers the rows, the round and the form text as they are now; `first` compares against
    // these when the answer comes.
    const first = bill.sending()
    // New prices replace row 5 while the order is under way. It must still count as the row that
    // was sent, or it would stay on the list after the answer.
    bill.refresh(indexBy([{ ...rose, bigPrice: 20 }]))
    choose(6, 2)
    choose(7, 1)
    // Row 5 went out and leaves. Row 6 now has another count and stays with its full 2, not the
    // difference, and row 7 is new. The result is false because rows remain, but the form text
    // goes, as it hasn't changed since sending.
    expect(first()).toBe(false)
    expect(chosen()).toEqual([
      [6, 2],
      [7, 1],
    ])
    expect(storage.getJson(bill.formKey)).toBeUndefined()

    const second = bill.sending()
    // Clearing begins a new round. The late answer then does nothing, even though row 7 comes back
    // with the same count as the one that was sent.
    bill.clear()
    choose(7, 1)
    expect(second()).toBe(false)
    expect(chosen()).toEqual([[7, 1]])
    expect(bill.sending()()).toBe(true)
    expect(chosen()).toEqual([])
  })

  it('lets the colours picked for a row go with it', () => {
    const cart = useSelection(lists.ghsCart, 7)
    cart.step(rose, 'add')
    cart.step({ ...rose, id: 6, itemId: 78 }, 'add')
    // Picks are matched by the row's `itemId`, not its `id`, and as text, since they are stored
    // here as strings while the rows have numbers.
    storage.setJson('ghsColorItem7', [{ ptItemId: '77' }, { ptItemId: '78' }])
    cart.step(rose, 'sub')
    expect(storage.getJson('ghsColorItem7')).toEqual([{ ptItemId: '78' }])
  })
})

it.each(['bill', 'ghsCart', 'allotEx'] as const)('%s repaints the card that was tapped, and no other', async (list) => {
  const selection = useSelection(lists[list], 7)
  const items = Array.from({ length: 50 }, (_, id) => ({ ...rose, id }))
  // All 50 items get a row, so each card has one that could wrongly trigger it. The step must
  // leave the 49 other row objects as they are, because a card repaints when its row is replaced.
  selection.save(items.map((item) => ({ ...item, bigCount: 1, smallCount: 0 })))
  const painted = vi.fn()
  const card = ({ info }: { info: Item }) => (painted(), h('i', info.bigCount))
  const page = mount(() => items.map((item) => h(PickedItem, { selection, item }, { default: card })))
  // Forgets the first painting of all the cards, so that only repaints after the tap are counted.
  painted.mockClear()
  selection.step(items[3]!, 'add')
  await nextTick()
  expect(painted).toHaveBeenCalledTimes(1)
  expect(page.findAll('i')[3]!.text()).toBe('2')
})
