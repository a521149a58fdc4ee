// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { goodsApi } from '@/api/goods'
import type { GoodsDetail, GoodsForm } from '@/records/goods'
import { openCounter, owner, shop } from '../../../backend/orders/testCounter'
import { useCases } from '../../../backend/stock/goods'
import { byHand } from '../../../backend/stock/materials'
import { moveGoods } from '../../../backend/stock/stock'
import {
  createSpecData,
  emptyGoodsForm,
  followTicks,
  goodsChanges,
  normalizeSpecSubmitData,
  readGoods,
  toggleSpecs,
} from './goodsForm'

openCounter()
// Use case ids are set to 1, 2, 3 and so on by position before each test, so that lists such as
// [3, 2] below always mean the same rows.
beforeEach(() => {
  for (const [index, useCase] of useCases(shop).entries()) useCase.id = index + 1
})

type Change = (form: GoodsForm) => void

/** Adds a bouquet with these spec groups, or without any. */
async function add(...groups: string[]): Promise<number> {
  // The goods and each of its groups start from the same values; small and large below repeat
  // them, so a change here must be made there too.
  const spec = { price: 88.5, stockSet: 1, stock: 5, shopImg: ['static/goods/vase.webp'] }
  const form = { ...emptyGoodsForm(), ...spec, name: '春日花束', catIds: [2, 3], useCaseIdList: [3] }
  const specList = groups.map((specName) => createSpecData({ ...spec, specName }))
  const sent = normalizeSpecSubmitData({ ...form, specEnabled: Number(groups.length > 0), specList })
  return (await owner(goodsApi.addGoodsData, sent)).data.id
}
/**
 * Reads the backend's own row instead of a reply, so the tests compare what was really stored.
 */
const held = (id: number) => shop.goods.find((row) => row.id === id)!

/** A phone on which the goods is open: each call changes its form and saves it. A try that is `lost` never arrives. */
async function phone(id: number) {
  const look = async () => readGoods((await owner(goodsApi.getGoodsDetail, { id })).data as GoodsDetail)
  const form = await look()
  // A second read, because form is edited in place while this first known state has to stay as the
  // goods was when opened.
  const known: GoodsForm[] = [await look()]
  let hasArrived = false
  return async (change: Change, isLost = false) => {
    change(form)
    // known lists the states the backend may hold. After a save that arrived only the newest
    // counts; after a lost one the older ones stay, so that a change the backend may lack is still
    // found and sent.
    if (hasArrived) known.splice(0, known.length - 1)
    // The copy is shallow: a field that gets replaced in sent stays as typed in form.
    const sent = { ...form }
    followTicks(sent, known, await look())
    const changes = goodsChanges(sent, known)
    // Recorded whether or not the try arrives. Without the clone, later edits of form would alter
    // this state as well.
    known.push(structuredClone(form))
    hasArrived = !isLost
    if (hasArrived) expect(await owner(goodsApi.updateGoodsData, { ...changes, id })).toMatchObject({ code: 1 })
  }
}

const small = { specName: '小', price: 88.5, stock: 5 }
const large = { ...small, specName: '大' }
const addSpec = (specName: string) => (form: GoodsForm) =>
  void form.specList.push({ ...createSpecData(), specName, price: 60 })

it.each<[string, string[], Change, Change, object]>([
  [
    'the price and the last use case',
    [],
    (form) => (form.price = '99'),
    (form) => (form.useCaseIdList = []),
    { price: 99, useCaseIdList: [] },
  ],
  [
    'a category more, and one less',
    [],
    (form) => (form.catIds = [2, 3, 1]),
    (form) => (form.catIds = [3]),
    { catIds: [3, 1] },
  ],
  [
    'two spec groups',
    ['小', '大'],
    ({ specList }) => Object.assign(specList[0]!, { price: '99', stock: '7' }),
    ({ specList }) => Object.assign(specList[1]!, { price: '168' }),
    {
      price: 99,
      specList: [
        { ...small, price: 99, stock: 7 },
        { ...large, price: 168 },
      ],
    },
  ],
  [
    'a price and a new group',
    ['小'],
    ({ specList }) => (specList[0]!.price = 99),
    addSpec('大'),
    {
      specList: [
        { ...small, price: 99 },
        { specName: '大', price: 60 },
      ],
    },
  ],
  [
    'a group less and another one',
    ['小', '大'],
    ({ specList }) => void specList.shift(),
    addSpec('特大'),
    { specList: [large, { specName: '特大', price: 60 }] },
  ],
  [
    'the price, and several groups in place of one',
    [],
    (form) => (form.price = 99),
    (form) => {
      // The next line needs the first group that switching on leaves in specList. That group must
      // end at 99 in either order, so the other phone's price has to reach it.
      toggleSpecs(form, true)
      form.specList[0]!.specName = '小'
      addSpec('大')(form)
    },
    {
      price: 99,
      specList: [
        { ...small, price: 99 },
        { specName: '大', price: 60 },
      ],
    },
  ],
])('keeps what two phones change: %s', async (_, groups, one, other, both) => {
  // Each pair is saved in both orders on newly added goods, as neither phone may win by being
  // last.
  for (const changes of [
    [one, other],
    [other, one],
  ]) {
    const id = await add(...groups)
    // Both phones open the goods before either saves, so the second one saves from an outdated
    // form.
    const phones = [await phone(id), await phone(id)]
    for (const [index, change] of changes.entries()) await phones[index]!(change)
    expect(held(id)).toMatchObject(both)
  }
})

/**
 * Edits the first group, or the goods itself when it has no groups.
 */
const specs = (own: object) => (form: GoodsForm) =>
  void Object.assign(form.specList[0] ?? form, { stockSet: 1, ...own })

// Each row ends with two results. If the first try arrived, the colleague changed it knowingly and
// wins; if it was lost, the phone's change still has to land. With the ticks, the lost try went
// from use case [3] to [1] and the colleague added 2, which gives [2, 1].
it.each<[string, string[], Change, Change, arrived: object, lost: object]>([
  [
    'price and stock',
    [],
    specs({ price: 188, stock: 18 }),
    specs({ price: 199, stock: 25 }),
    { price: 199, stock: 25 },
    { price: 188, stock: 18 },
  ],
  [
    'those of a spec group',
    ['小', '大'],
    specs({ price: 188, stock: 18 }),
    specs({ price: 199, stock: 25 }),
    { specList: [{ price: 199, stock: 25 }, large] },
    { specList: [{ price: 188, stock: 18 }, large] },
  ],
  ['a price that is what it was', [], specs({ price: 188 }), specs({ price: 88.5 }), { price: 88.5 }, { price: 188 }],
  [
    'ticks',
    [],
    (form) => Object.assign(form, { catIds: [3], useCaseIdList: [1] }),
    (form) => Object.assign(form, { catIds: [2], useCaseIdList: [3, 2] }),
    { catIds: [2], useCaseIdList: [3, 2] },
    { catIds: [3], useCaseIdList: [2, 1] },
  ],
  [
    'a new group',
    ['小'],
    addSpec('大'),
    ({ specList }) => void specList.splice(1),
    { specList: [small] },
    { specList: [small, { specName: '大' }] },
  ],
])(
  'keeps what a colleague has saved after a try without an answer: %s',
  async (_, groups, first, other, arrived, lost) => {
    for (const isLost of [false, true]) {
      const id = await add(...groups)
      const save = await phone(id)
      await save(first, isLost)
      // The colleague opens the goods only now, and so sees the first change only if it arrived.
      const colleague = await phone(id)
      await colleague(other)
      // Only the name is new here. With 188 already stored, the price must not be sent again, or
      // it would undo the colleague's 199.
      await save((form) => (form.name = '夏日花束'), isLost)
      // Changes nothing, yet after two lost tries it has to deliver both the first change and the
      // name.
      await save(() => {})
      expect(held(id)).toMatchObject({ name: '夏日花束', ...(isLost ? lost : arrived) })
    }
  },
)

it('has the stock that was typed last, less what was sold since', async () => {
  const id = await add()
  const type = (stock: number) => (form: GoodsForm) => Object.assign(form, { stockSet: 1, stock })
  const phones = [await phone(id), await phone(id), await phone(id)]
  await phones[0]!(type(10))
  await phones[1]!(type(10))
  // The same count typed twice stays 10; adding the difference from 5 twice would give 15.
  expect(held(id).stock).toBe(10)
  moveGoods(shop, held(id), -2, byHand('', ''))
  // This form was opened before the two were sold, so 12 typed means 12 - 2 = 10.
  await phones[2]!(type(12))
  expect(held(id).stock).toBe(10)

  await phones[0]!((form) => (form.stockSet = 0))
  // The array awaits both phones before the loop saves, so both open the goods while stockSet is
  // 0.
  for (const other of [await phone(id), await phone(id)]) await other(type(10))
  expect(held(id).stock).toBe(10)
})

it('holds the last try of a form whose answers got lost', async () => {
  const id = await add('小', '大')
  const save = await phone(id)
  await save(addSpec('特大'))
  await save(({ specList }) => Object.assign(specList[0]!, { price: 99, stock: 8 }))
  moveGoods(shop, held(id), -2, byHand('', ''))
  expect(held(id)).toMatchObject({ specList: [{ price: 99, stock: 6 }, large, { specName: '特大' }] })
  // The sale survives a new count: 5 typed, less the 2 sold, leaves 3.
  await save(({ specList }) => Object.assign(specList[0]!, { price: 88.5, stock: 5 }))
  await save(({ specList }) => void specList.pop())
  expect(held(id)).toMatchObject({ specList: [{ ...small, stock: 3 }, large] })
  // Without groups the goods takes the first group's count of 3, not the sum of 8.
  await save((form) => toggleSpecs(form, false))
  expect(held(id)).toMatchObject({ stock: 3, specList: [] })
  // Both groups come back, the first with 3 and not with the 5 typed before the sale.
  await save((form) => toggleSpecs(form, true))
  expect(held(id)).toMatchObject({ specList: [{ ...small, stock: 3 }, large] })
})
