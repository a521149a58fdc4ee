/*
 * Drives the quantity dialog on real lists from `lists` and checks what it shows, which message it
 * gives and which row the selection then holds. `open` builds a selection, may put a row into it
 * directly, and opens the dialog. Tests then write into `customData` as the input fields would and
 * call `confirm` or `switchUnit`. The toast is mocked, so `said` can read the last message;
 * storage, mocks and Pinia start anew before each test.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { toast } from '@/platform/dialogs'
import { countedZero } from '@/records/stock'
import { indexBy, lists, useEntryDialog, useSelection } from '.'
import type { Item } from './types'

// Vitest hoists these calls above the imports, so the dialog code gets the same mocked `toast`
// that `said` reads.
vi.mock('@/platform/dialogs', () => ({ toast: vi.fn(), confirmed: vi.fn() }))
vi.mock('@/platform/sound', () => ({ hitRemind: vi.fn(), noStockRemind: vi.fn() }))

/**
 * In stock are 2 × 10 + 5 = 25 stems. The three prices differ, and `smallPrice` isn't 12 / 10, so
 * an expected price shows which field it came from or whether it was converted.
 */
const rose: Item = {
  id: 5,
  classId: 2,
  ratio: 10,
  bigNum: 2,
  smallNum: 5,
  price: 11,
  bigPrice: 12,
  smallPrice: 1.5,
  bigUnit: '扎',
  smallUnit: '支',
}

beforeEach(() => {
  localStorage.clear()
  // Without this, `said` could return the message of an earlier test.
  vi.clearAllMocks()
  setActivePinia(createPinia())
})

function open(list: keyof typeof lists, item: Item = rose, chosen?: Partial<Item>) {
  const selection = useSelection(lists[list], 7)
  // This goes past the dialog's checks. A row put without `userPrice` into a list that has that
  // field gets the flower's price: 1.5 for stems alone, else 12.
  if (chosen) selection.put({ ...rose, ...chosen })
  const entry = useEntryDialog(selection)
  entry.open(item)
  return { selection, entry }
}
const said = () => vi.mocked(toast).mock.lastCall?.[0] ?? ''

// The price comes from the profile's `defaultPrice`. `freeRefund` falls back from a `bigPrice` of
// 0 to `price`, 11; lists without a `defaultPrice` open with null.
it.each([
  ['bill', {}, 12],
  ['bill', { property: 0, priceType: 0 }, 0],
  ['freeRefund', { bigPrice: 0 }, 11],
  ['addOrder', { property: 0 }, 11],
  ['addOrder', { property: 1 }, 12],
  ['cgPlant', {}, null],
  ['cg', {}, null],
  ['wastage', {}, null],
] as const)('opens %s %o with the price %s', (list, fields, price) => {
  const { customData, isAddModel } = open(list, { ...rose, ...fields }).entry
  expect([isAddModel, customData.userPrice, customData.bigCount]).toEqual([true, price, null])
})

it.each([
  ['bill', { bigCount: '', userPrice: '5' }, '请填写数值'],
  ['bill', { bigCount: '05', userPrice: '5' }, '请填写数值'],
  ['freeRefund', { bigCount: '1.5', userPrice: '5' }, '请填写数量'],
  ['bill', { bigCount: '1', userPrice: '1.234' }, '金额错误'],
  ['bill', { bigCount: '1', userPrice: '' }, '金额错误'],
  ['cgPlant', { bigCount: '1', userPrice: '0.00' }, '金额要大于0'],
  ['inventory', { bigCount: '1234567' }, '数量最多6位数'],
  ['ghsCart', { bigCount: '3' }, '库存还剩2'],
  ['cg', { bigCount: '1', userPrice: '1.2.3' }, '金额错误'],
  ['purchase', { bigCount: '1', itemPrice: '.' }, '金额错误'],
] as const)('%s refuses %o: %s', (list, typed, says) => {
  const { entry, selection } = open(list)
  Object.assign(entry.customData, typed)
  entry.confirm()
  // A refusal leaves the dialog open and puts nothing into the list, which was empty before.
  expect([said(), entry.isAddModel, selection.selectList.length]).toEqual([says, true, 0])
})

// Lists with `typedCounts` keep the text '2', while `bookCart` turns '9' into 9 and has no
// `userPrice` among its fields. 9 bundles pass in `cg` and `bookCart` because their stock rule is
// off.
it.each([
  ['bill', { bigCount: '2', userPrice: '0.5' }, ['2', '0.5']],
  ['cg', { bigCount: '9', userPrice: '' }, ['9', 12]],
  ['inventory', { bigCount: 99999 }, [99999, 12]],
  ['bookCart', { bigCount: '9' }, [9, undefined]],
] as const)('%s takes %o', (list, typed, [bigCount, userPrice]) => {
  const { entry, selection } = open(list)
  Object.assign(entry.customData, typed)
  entry.confirm()
  expect(entry.isAddModel).toBe(false)
  expect(selection.selectList[0]).toMatchObject({ bigCount })
  expect(selection.selectList[0]!.userPrice).toBe(userPrice)
})

it('takes what a purchase cost as a whole', () => {
  const { entry, selection } = open('purchase')
  Object.assign(entry.customData, { bigCount: '2', smallCount: '3', itemPrice: '30.5' })
  entry.confirm()
  expect(selection.selectList[0]).toMatchObject({ bigCount: 2, smallCount: 3, itemPrice: 30.5 })
  expect(selection.allPrice).toBe(30.5)
  selection.put({ ...rose, bigCount: 2, smallCount: 3 })
  // The second `put` has no `itemPrice`, which empties the one on the row, so the unit prices
  // count again: 2 × 12 + 3 × 1.5 = 28.5.
  expect(selection.allPrice).toBe(28.5)
})

// The price is `free` here, so an emptied one is replaced even on a row that already had 9;
// elsewhere that happens for new rows alone.
it('takes a flower’s own price where that of a purchase is emptied, for the unit that is counted', () => {
  const { entry, selection } = open('cg', rose, { bigCount: 2, userPrice: 9 })
  for (const [counts, price] of [
    [{ bigCount: 2, smallCount: null }, 12],
    [{ bigCount: null, smallCount: 5 }, 1.5],
  ] as const) {
    entry.open(rose)
    Object.assign(entry.customData, { ...counts, userPrice: '' })
    entry.confirm()
    expect(selection.selectList[0]!.userPrice).toBe(price)
  }
})

it('reads wide digits as digits', () => {
  const { selection, entry } = open('bill')
  Object.assign(entry.customData, { bigCount: '２', userPrice: '９。５' })
  entry.confirm()
  expect(selection.selectList).toMatchObject([{ bigCount: '2', userPrice: '9.5' }])
})

// 3 bundles are 30 stems against 25. The dialog's own check lets them pass and `put` refuses them;
// `confirm` closes whatever `put` answers.
it('closes over a refused amount and leaves the bill as it was', () => {
  const { entry, selection } = open('bill', rose, { bigCount: 1 })
  entry.customData.bigCount = '3'
  entry.confirm()
  expect([said(), entry.isAddModel, selection.selectList[0]!.bigCount]).toEqual(['库存不足哦', false, 1])
})

it('puts the stock into the fields where a transfer asks for more', () => {
  const { entry } = open('allotEx')
  // 2 × 10 + 6 is 26 stems, one more than there are.
  Object.assign(entry.customData, { bigCount: '2', smallCount: '6' })
  entry.confirm()
  expect(said()).toBe('库存只有2扎5支')
  expect(entry.customData).toMatchObject({ bigCount: 2, smallCount: 5 })
})

it('drops a purchase line whose count was emptied, but not on 取消', () => {
  const { entry, selection } = open('ghsCart', rose, { bigCount: 1 })
  entry.customData.bigCount = ''
  // Button 0 returns before the fields are read, so the emptied count has no effect.
  entry.confirm(0)
  expect(selection.selectList).toHaveLength(1)
  entry.open(rose)
  entry.customData.bigCount = '0'
  // This list has no `noCount` message, so a missing count removes the row instead of being
  // refused.
  entry.confirm()
  expect(selection.selectList).toEqual([])
})

it('changes the unit together with its price, except for one that was typed for a refund or a purchase', () => {
  const { entry } = open('bill', rose, { smallCount: 3 })
  expect(entry).toMatchObject({ globalUnitType: 1, customData: { bigCount: null, smallCount: 3 } })
  entry.switchUnit()
  expect(entry).toMatchObject({ globalUnitType: 0, customData: { smallCount: null, userPrice: 12 } })
  entry.switchUnit()
  expect(entry.customData.userPrice).toBe(1.5)

  const refund = open('freeRefund').entry
  refund.switchUnit()
  expect(refund).toMatchObject({ globalUnitType: 1, customData: { userPrice: 1.5 } })
  refund.customData.userPrice = '8'
  refund.switchUnit()
  expect(refund).toMatchObject({ globalUnitType: 0, customData: { userPrice: '8' } })

  const purchase = open('cg', { ...rose, ratio: 10 }).entry
  purchase.switchUnit()
  expect(purchase.customData.userPrice).toBe(rose.smallPrice)
  purchase.switchUnit()
  purchase.customData.userPrice = '16'
  purchase.switchUnit()
  // 16 / 10 stems is 1.6, not the list's 1.5: a typed price is converted, and switching back gives
  // 16 again.
  expect(purchase.customData.userPrice).toBe(1.6)
  purchase.switchUnit()
  expect(purchase.customData.userPrice).toBe(16)
})

it('does not open on an empty stock, except for a booking', () => {
  const empty = { ...rose, bigNum: 0, smallNum: 0 }
  expect(open('bill', empty).entry.isAddModel).toBe(false)
  expect(said()).toBe('库存不足哦..')
  expect(open('bookCart', empty).entry.isAddModel).toBe(true)
})

it('counts a flower as gone: plus begins at 1, minus takes it off the count', () => {
  const { selection, entry } = open('inventory', rose, { bigCount: 3, smallCount: 7 })
  Object.assign(entry.customData, { bigCount: countedZero, smallCount: null })
  entry.confirm()
  expect(selection.find(rose)).toMatchObject({ bigCount: countedZero, smallCount: null })
  // `step` reads `countedZero` as 0 before it adds, so the row goes to 1 instead of counting on
  // from the marker.
  selection.step(rose, 'add')
  expect(selection.find(rose)).toMatchObject({ bigCount: 1, smallCount: 0 })
  selection.put({ ...rose, bigCount: countedZero, smallCount: 0 })
  // From 0, minus stays at 0, and a row without a count leaves the list.
  selection.step(rose, 'sub')
  expect(selection.selectList).toEqual([])
})

// A plain 0 is no count here, nor is a number with a leading zero; one bad field refuses both.
it.each([
  ['0', ''],
  ['012', null],
  ['3', '1.5'],
])('takes no count of %j bundles and %j stems', (bigCount, smallCount) => {
  const { selection, entry } = open('inventory')
  Object.assign(entry.customData, { bigCount, smallCount })
  entry.confirm()
  expect([said(), selection.selectList]).toEqual(['请填写数值', []])
})

// The emptied price stays empty too, so the new price doesn't appear under the fingers of someone
// typing.
it.each([
  ['a price that nobody has typed', {}, 15],
  ['no price that was typed', { userPrice: '9' }, '9'],
  ['no price that is being typed', { userPrice: '' }, ''],
])('takes over what a colleague has changed: %s', async (_, typed, price) => {
  const { selection, entry } = open('bill')
  Object.assign(entry.customData, { bigCount: '3', ...typed })
  selection.refresh(indexBy([{ ...rose, bigNum: 1, bigPrice: 15, price: 15 }]))
  // The dialog watches `selection.catalogue`, and Vue runs that watcher after the current code,
  // not at once.
  await nextTick()
  // The typed '3' stays although just 1 bundle is left now; the stock is compared on confirming.
  expect(entry.customData).toMatchObject({ bigCount: '3', bigNum: 1, price: 15, userPrice: price })
})
