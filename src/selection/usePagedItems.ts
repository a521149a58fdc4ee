import { computed, reactive, type Ref, toRaw } from 'vue'
import type { Reply } from '@/api/endpoint'
import { rowsOf, usePagedList } from '@/app/usePagedList'
import { type Failed, useRecord } from '@/app/useRecord'
import { arrange, indexBy } from './catalogue'
import type { Item } from './types'
import type { Selection } from './useSelection'

export interface ItemQuery {
  classId: Item['id']
  page: number
  search: string
}

interface Source {
  /** The menu of classes. */
  menu: () => Promise<Reply>
  /** One page of a class, or of what a text finds. */
  items: (query: ItemQuery) => Promise<Reply>
  /** The kind of records that don't name theirs: goods (0) or a flower material (1). */
  property?: 0 | 1
  /** A search looks through all classes, not only the one last listed. */
  searchesAll?: boolean
  /** Items that the page already knows of a class; they show until its first page has come. */
  known?: (classId: Item['id']) => readonly Item[]
  /** What is chosen takes over the prices of its items when they come. */
  selection?: Selection
}

/** The menus as they last came: a page that opens again lists its first class at once, while the new menu is on its way. */
const menus = new Map<Source['menu'], Record<string, any>>()

/** How it stands with a shelf: as with its items, and as long as no classes are known, as with their menu, too. */
export const loadingOf = (
  classes: Ref<unknown[]>,
  menu: { loading: Ref<boolean>; failed: Ref<Failed> },
  items: { loading: boolean; failed: Failed },
) => ({
  loading: computed(() => items.loading || (!classes.value.length && menu.loading.value)),
  failed: computed(() => items.failed || (!classes.value.length && !items.loading && menu.failed.value)),
})

/** Items that the backend lists page by page: one class at a time, or the hits of a search. */
export function usePagedItems({ menu, items, property = 1, searchesAll = false, known, selection }: Source) {
  const query = { classId: 0 as Item['id'], search: '' }
  const opened = useRecord(
    menu,
    (data: Record<string, any>) => {
      menus.set(menu, data)
      return data
    },
    refresh,
  )
  const classes = computed((): Record<string, any>[] => opened.record.value?.class ?? [])
  /** The search box was emptied: its hits stay until more is asked for. */
  let stale = false

  /** When each item was last asked for: what an older answer says of it is no news to the bill. */
  const askedAt = new Map<Item['id'], number>()
  let asked = 0

  const paged = usePagedList<Item>(
    async (page) => {
      const mine = ++asked
      const reply = await items({ ...query, page })
      const rows: Item[] = rowsOf(reply)
      for (const item of rows) item.property ??= property
      const news = rows.filter(({ id }) => !(askedAt.get(id)! > mine))
      for (const { id } of news) askedAt.set(id, mine)
      selection?.refresh(indexBy(news))
      return reply
    },
    { followPage: false },
  )

  const list = reactive({
    /** The menu as it came: `id`, `name`, `cover`. */
    classes,
    /** -1 while hits are shown. */
    classIndex: 0,
    sections: computed(() => {
      const rows = toRaw(paged.data).map((item) => toRaw(item) as Item)
      return arrange(rows, opened.record.value?.classIndex ?? {}, opened.record.value?.defaultClassId)
    }),
    /** Counts up when the list starts anew from its top. */
    round: 0,
    /** The search text. */
    py: '',
    ...loadingOf(classes, opened, paged),
    reload,
    restart,
    refresh,
    pick,
    search,
    more,
    retry: paged.refresh,
    update,
    drop,
  })

  /** Opens the list with its first class, or loads the one that is listed again. */
  async function reload(): Promise<number | void> {
    if (list.classes.length) return start()
    opened.record.value = menus.get(menu)
    if (list.classes.length) {
      choose(0)
      return refresh()
    }
    // What was searched for meanwhile hasn't come either.
    if (paged.failed) void paged.refresh()
    await opened.load()
    // A search that was typed meanwhile keeps its results, and a class that was chosen stays open.
    const isOpen = list.classes[list.classIndex]?.id === query.classId
    if (list.classes.length && !list.py && !isOpen) await pick(0)
  }

  /** With other filters: the items shown are none of them and go at once. */
  function restart() {
    paged.resetList()
    return list.py ? start() : reload()
  }

  /** Loads again all that is listed, under the thumb of whoever reads it. */
  async function refresh(): Promise<number | void> {
    if (!list.classes.length) return reload()
    const [rest] = await Promise.all([paged.refresh(), followMenu()])
    return rest
  }

  /** Colleagues delete classes and put them in order: the one that is open stays so, before its items have come again. */
  async function followMenu() {
    await opened.load()
    if (list.classIndex < 0) return
    const place = list.classes.findIndex(({ id }) => id === query.classId)
    if (place >= 0) list.classIndex = place
    else if (list.classes.length) await pick(0)
  }

  function start() {
    stale = false
    query.search = list.py
    list.round++
    return paged.reload()
  }

  function choose(index: number) {
    list.classIndex = index
    list.py = ''
    query.classId = list.classes[index]!.id
    // Nothing of the last class is left under the finger.
    paged.resetList()
    paged.data = (known?.(query.classId) ?? []).slice(0, paged.pageSize) as typeof paged.data
  }

  function pick(index: number) {
    choose(index)
    return start()
  }

  async function search() {
    stale = !list.py
    if (stale) return
    list.classIndex = -1
    if (searchesAll) query.classId = 0
    await start()
  }

  function more() {
    return stale && !paged.finished ? start() : paged.more()
  }

  /** Changes fields of an item on its card. */
  function update(id: Item['id'], fields: Partial<Item>) {
    const rows = toRaw(paged.data) as Item[]
    paged.data = rows.map((item) =>
      String(item.id) === String(id) ? { ...item, ...fields } : item,
    ) as typeof paged.data
  }

  /** Takes an item off the list that the shop no longer has. */
  function drop(id: Item['id']) {
    paged.data = (toRaw(paged.data) as Item[]).filter((item) => String(item.id) !== String(id)) as typeof paged.data
  }

  return list
}
