/*
 * Checks how catalogues are loaded, grouped and searched, both those that come whole and those
 * that come page by page. The replies are made by hand, and many cases hold one back or let it
 * fail to fix the order in which things arrive. Results are mostly compared as short texts, one
 * for each section, which show grouping and order at once. Storage and the Pinia store start anew
 * before each case, so no bill is carried over from the one before.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, it, vi } from 'vitest'
import { CallFailure, type Reply } from '@/api/endpoint'
import { lists, type Selection, useCatalogue, usePagedItems, usePagedRows, useSelection } from '.'
import type { ItemIndex, Section } from './catalogue'

vi.mock('@/platform/dialogs', () => ({ toast: vi.fn(), confirmed: vi.fn() }))
vi.mock('@/platform/sound', () => ({ hitRemind: vi.fn(), noStockRemind: vi.fn() }))

beforeEach(() => {
  localStorage.clear()
  setActivePinia(createPinia())
})

const reply = (data: unknown): Reply => ({ code: 1, msg: '', data })
/**
 * A section becomes its name and its ids, such as "玫瑰 9,3"; one without a name starts with the
 * space, such as " 3".
 */
const shown = (sections: Section[]) =>
  sections.map(({ className, child }) => `${className} ${child.map(({ id }) => id).join()}`)

/**
 * The ids run downwards within each class, so a result that was sorted can be told from one that
 * kept the catalogue's order.
 */
const classes = [
  {
    classId: 1,
    className: '玫瑰',
    child: [
      { id: 9, name: '红玫瑰', py: 'HMG' },
      { id: 3, name: '粉玫瑰', py: 'FMG' },
    ],
  },
  {
    classId: 2,
    className: '百合',
    child: [
      { id: 5, name: '粉百合', py: 'FBH' },
      { id: 1, name: '红色百合', py: 'HSBH' },
    ],
  },
]
const everything = ['玫瑰 9,3', '百合 5,1']

// Which texts filter at all depends on the list, and on upper or lower case: for `catalogueBill`,
// "HS" finds item 1, while "hs" and a single letter leave everything shown. Its hits come with the
// lower id first, 3 before 9, where `ghsCart` keeps the catalogue's 5 before 1. `flower` finds
// nothing by the name "玫瑰".
it.each([
  ['catalogueBill', 'H', everything],
  ['catalogueBill', 'hs', everything],
  ['catalogueBill', 'HS', ['百合 1']],
  ['catalogueBill', 'yj', everything],
  ['catalogueBill', '粉色', everything],
  ['catalogueBill', '红色百', ['百合 1']],
  ['catalogueBill', 'mg', ['玫瑰 3,9']],
  ['catalogueBill', 'h', everything],
  ['catalogueBill', 'bh', ['百合 1,5']],
  ['catalogueBill', 'xx', []],
  ['ghsCart', 'HS', everything],
  ['ghsCart', 'ys', everything],
  ['ghsCart', 'bh', ['百合 5,1']],
  ['plainGhsCart', 'YS', []],
  ['plainGhsCart', '银色', everything],
  ['flower', '玫瑰', []],
  ['flower', 'yj', everything],
  ['flower', '粉色', []],
] as const)('%s: typing %s', async (list, text, found) => {
  const catalogue = useCatalogue(async () => reply(classes), useSelection(lists[list], 7))
  await catalogue.reload()
  catalogue.py = text
  catalogue.search()
  expect(shown(catalogue.sections)).toEqual(found)
  // Emptying the text has to bring back the first order too, so a search must not sort the
  // catalogue's own rows.
  catalogue.py = ''
  catalogue.search()
  expect(shown(catalogue.sections)).toEqual(everything)
})

it('searches the flat list that a supplier sends along, and at once when asked to', async () => {
  // Several items in `classes` have an H in their `py`, but this list holds only item 5: finding
  // it alone shows that the flat list is searched.
  const itemList = [{ id: 5, classId: 2, className: '百合', name: '粉百合', py: 'FBH' }]
  const catalogue = useCatalogue(async () => reply({ classItem: classes, itemList }))
  await catalogue.reload()
  catalogue.py = 'h'
  // With `false` even a single letter filters, which the typed search above ignores.
  catalogue.search(false)
  expect(shown(catalogue.sections)).toEqual(['百合 5'])
})

it('gives a restored bill the current prices and keeps the catalogue when a later load fails', async () => {
  const bill = useSelection(lists.catalogueBill)
  bill.save([{ id: 9, bigPrice: 1, smallPrice: 1, userPrice: 7, bigCount: 1, smallCount: 0 }])
  const load = vi.fn(async () => reply([{ ...classes[0], child: [{ id: 9, bigPrice: 30, smallPrice: 2 }] }]))
  const catalogue = useCatalogue(load, bill)
  await catalogue.reload()
  // The catalogue's prices replace the two that were saved, but `userPrice` is not in the reply
  // and stays at 7.
  expect(bill.selectList[0]).toMatchObject({ bigPrice: 30, smallPrice: 2, userPrice: 7 })
  // Only the next call fails. `reload` still resolves, and the failure shows in `failed` alone.
  load.mockRejectedValueOnce(new CallFailure({ code: 0 }))
  await catalogue.reload()
  expect([catalogue.failed, catalogue.loading, shown(catalogue.sections)]).toEqual([true, false, ['玫瑰 9']])
})

const menu = async () =>
  reply({
    class: [
      { id: 5, name: '其他' },
      { id: 2, name: '玫瑰' },
    ],
    classIndex: { 2: { name: '玫瑰' }, 5: { name: '其他' } },
    defaultClassId: 5,
  })
const page = (ids: [id: number, classId: number][], moreData = 0) =>
  reply({ list: ids.map(([id, classId]) => ({ id, classId })), moreData })

it('lists the pages by class, the default class last', async () => {
  const items = vi
    .fn()
    .mockResolvedValueOnce(
      page(
        [
          [1, 5],
          [2, 2],
        ],
        1,
      ),
    )
    .mockResolvedValueOnce(
      page([
        [3, 9],
        [4, 2],
      ]),
    )
  const list = usePagedItems({ menu, items })
  await list.reload()
  await list.more()
  // The second page came with `moreData` 0, so this call must not send a third request.
  await list.more()
  expect(items.mock.calls.map(([query]) => query)).toEqual([
    { classId: 5, page: 1, search: '' },
    { classId: 5, page: 2, search: '' },
  ])
  // Class 9 is not in the menu: its item gets a section without a name, ahead of the default
  // class.
  expect(shown(list.sections)).toEqual(['玫瑰 2,4', ' 3', '其他 1'])
  // The rows came without a `property`; the list fills in 1.
  expect(list.sections[0]!.child[0]!.property).toBe(1)
})

it('drops the reply for a class that is no longer looked at', async () => {
  let late!: (value: Reply) => void
  const items = vi
    .fn()
    .mockReturnValueOnce(new Promise((resolve) => (late = resolve)))
    .mockResolvedValueOnce(page([[2, 2]], 1))
  const list = usePagedItems({ menu, items })
  const first = list.reload()
  // The items are asked for only after the menu has come, so the first request has to be out
  // before another class is picked.
  await vi.waitUntil(() => items.mock.calls.length)
  // `pick` takes the place in the menu, not the id: 1 is class 2 here.
  await list.pick(1)
  late(page([[1, 5]]))
  await first
  expect(shown(list.sections)).toEqual(['玫瑰 2'])
})

it('tells the bill no older price after a newer one', async () => {
  const answers: (() => void)[] = []
  let price = 39
  const items = () => {
    // The row is built when the request is made, so the first answer keeps 39 even though it is
    // given after the change to 45.
    const rows = [{ id: 1, classId: 5, bigPrice: price }]
    return new Promise<Reply>((answer) => answers.push(() => answer(reply({ list: rows }))))
  }
  let told = 0
  const refresh = (found: ItemIndex) => (told = found.get('1')?.bigPrice ?? told)
  const list = usePagedItems({ menu, items, selection: { refresh } as unknown as Selection })
  const loads = [list.reload()]
  await vi.waitUntil(() => answers.length === 1)
  price = 45
  loads.push(list.pick(0))
  // The newer request is answered first, then the older one. `pick` must have sent its request
  // before it returns, or its answer would be missing from this loop and the loads would never
  // end.
  for (const answer of answers.toReversed()) answer()
  await Promise.all(loads)
  expect(told).toBe(45)
})

it('shows what is known of a class until it has come, and takes a deleted item off', async () => {
  const seen: string[][] = []
  const items = vi.fn(async ({ classId }: { classId: unknown }) => {
    // Notes what is on the screen at the moment of the request, before the reply can change it.
    seen.push(shown(list.sections))
    return page([
      [1, Number(classId)],
      [2, Number(classId)],
    ])
  })
  const list = usePagedItems({ menu, items, known: (classId) => [{ id: 1, classId: Number(classId) }] })
  await list.reload()
  expect([seen, shown(list.sections)]).toEqual([[['其他 1']], ['其他 1,2']])
  // The id is given as a text and still matches the number 1.
  list.drop('1')
  expect(shown(list.sections)).toEqual(['其他 2'])
})

it('follows its classes when it is refreshed, and leaves one that is gone', async () => {
  const items = vi.fn(async ({ classId }: { classId: unknown }) => page([[1, Number(classId)]]))
  const menuOf = (...ids: number[]) => reply({ class: ids.map((id) => ({ id, name: `${id}` })) })
  const changing = vi
    .fn()
    .mockResolvedValueOnce(menuOf(5, 2))
    .mockResolvedValueOnce(menuOf(7, 5, 2))
    .mockResolvedValueOnce(menuOf(7, 5))
  const list = usePagedItems({ menu: changing, items })
  await list.reload()
  await list.pick(1)
  await list.refresh()
  // Class 2 has moved from place 1 to place 2, and the choice moves along with it.
  expect([list.classIndex, items.mock.lastCall?.[0].classId]).toEqual([2, 2])
  await list.refresh()
  // Class 2 is gone from the third menu, so the choice falls back to the first place, now class 7.
  expect([list.classIndex, items.mock.lastCall?.[0].classId]).toEqual([0, 7])
})

it('asks for the class that came first last time while the menu is on its way', async () => {
  const items = vi.fn(async ({ classId }: { classId: unknown }) => page([[1, Number(classId)]]))
  let come!: (menu: Reply) => void
  const slow = vi
    .fn()
    .mockResolvedValueOnce(reply({ class: [{ id: 5 }, { id: 2 }] }))
    .mockReturnValueOnce(new Promise((resolve) => (come = resolve)))
  await usePagedItems({ menu: slow, items }).reload()

  const again = usePagedItems({ menu: slow, items })
  const opening = again.reload()
  await vi.waitUntil(() => again.sections.length)
  // The second 5 was asked for with the new menu still open, by what the first list had learnt.
  expect(items.mock.calls.map(([{ classId }]) => classId)).toEqual([5, 5])
  come(reply({ class: [{ id: 7 }, { id: 2 }] }))
  await opening
  // The menu that came in the end starts with 7, so the early guess is given up and class 7 is
  // loaded.
  expect([again.classIndex, items.mock.lastCall?.[0].classId]).toEqual([0, 7])
})

it('leaves a search alone that was typed while the classes came', async () => {
  const items = vi.fn(async ({ search }: { search: string }) => page([[search ? 7 : 1, 2]]))
  const list = usePagedItems({ menu, items })
  const opening = list.reload()
  list.py = 'mg'
  // The search starts while `reload` still waits for the menu; neither the text nor its hit, item
  // 7, may be overwritten by the class's own page with item 1.
  await Promise.all([list.search(), opening])
  expect([list.py, shown(list.sections)]).toEqual(['mg', ['玫瑰 7']])
})

it('searches again with other filters, also where no classes have come', async () => {
  let stock = 1
  const items = async () => page([[stock, 2]])
  const list = usePagedItems({ menu: async () => reply({}), items })
  await list.reload()
  list.py = 'mg'
  await list.search()
  stock = 2
  await list.restart()
  // Item 2 stands alone: a restart replaces the old rows instead of adding to them. The section
  // has no name because the menu was empty.
  expect(shown(list.sections)).toEqual([' 2'])
})

it('keeps the hits of an emptied search until more is asked for', async () => {
  const items = vi.fn(async ({ search }: { search: string }) => page(search ? [[7, 2]] : [[2, 2]], 1))
  const list = usePagedItems({ menu, items })
  await list.reload()
  list.py = 'mg'
  await list.search()
  // During a search no class is chosen, which -1 stands for.
  expect([list.classIndex, shown(list.sections)]).toEqual([-1, ['玫瑰 7']])
  list.py = ''
  await list.search()
  expect(shown(list.sections)).toEqual(['玫瑰 7'])
  // With the text gone, this starts the class list from its first page, so item 2 replaces the hit
  // and is not added to it.
  await list.more()
  expect(shown(list.sections)).toEqual(['玫瑰 2'])
})

it('asks for no further page after a search that failed', async () => {
  const items = vi
    .fn()
    .mockResolvedValueOnce(page([[1, 5]], 1))
    .mockRejectedValueOnce(new CallFailure({ code: 0 }))
  const list = usePagedItems({ menu, items })
  await list.reload()
  list.py = 'mg'
  await list.search()
  // The first page had promised more, but that promise belongs to the list before the search: the
  // count of requests stays at 2.
  await list.more()
  expect([items.mock.calls.length, list.failed, list.loading]).toEqual([2, true, false])
})

it('filters a flat list anew with each page', async () => {
  const rows = [
    { id: 1, itemName: '红玫瑰', py: 'HMG' },
    { id: 2, itemName: '百合', py: 'BH' },
    { id: 3, itemName: '粉玫瑰', py: 'FMG' },
  ]
  const stock = usePagedRows(
    async (at) => reply({ list: at === 1 ? rows.slice(0, 2) : rows.slice(2), moreData: at === 1 }),
    {
      followPage: false,
    },
  )
  await stock.list.reload()
  // Setting the text is enough, as `shown` follows it without a call to search.
  stock.py = 'mg'
  expect(stock.shown.map(({ id }) => id)).toEqual([1])
  await stock.list.more()
  // Item 3 arrived with the second page and is matched against the text that was already there.
  expect(stock.shown.map(({ id }) => id)).toEqual([1, 3])
  stock.py = '百'
  expect(stock.shown.map(({ id }) => id)).toEqual([2])
  stock.py = ''
  expect(stock.shown).toHaveLength(3)
})
