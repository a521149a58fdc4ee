import { reactive, shallowRef } from 'vue'
import type { Reply } from '@/api/endpoint'
import { useRecord } from '@/app/useRecord'
import { type ItemIndex, readCatalogue, search, type Section } from './catalogue'
import { lists } from './profiles'
import type { Item } from './types'
import type { Selection } from './useSelection'

/**
 * The whole catalogue in memory, by class. What is chosen takes over its prices when it has come. Without a selection
 * it is only looked at.
 */
export function useCatalogue(load: () => Promise<Reply>, selection?: Selection) {
  const rules = (selection?.profile ?? lists.catalogueBill).search
  let whole: { sections: Section[]; items: ItemIndex } = { sections: [], items: new Map() }

  const sections = shallowRef<Section[]>([])
  const asking = useRecord(load, (data) => {
    whole = readCatalogue(data)
    selection?.refresh(whole.items)
    filter()
  })

  const list = reactive({
    /** The classes shown, and the same as tabs: a tap on a tab scrolls to its class. */
    sections,
    classes: sections,
    classIndex: 0,
    /** Counts up when the list starts anew from its top. */
    round: 0,
    /** The search text. */
    py: '',
    loading: asking.loading,
    failed: asking.failed,
    async reload() {
      await asking.load()
      if (!list.failed) toTop()
    },
    /**
     * Loads again under the thumb of whoever reads it. Thousands of flowers keep a slow phone busy for a second or two, and
     * then it has a rest (`inTurn`).
     */
    async refresh(): Promise<number> {
      const start = performance.now()
      await asking.load()
      return 4 * (performance.now() - start)
    },

    /** Applies `py`. While it is being typed, texts that would find half the shop are passed over. */
    search(typing = true) {
      if (list.py && typing && rules.quiet.test(list.py)) return
      filter()
      toTop()
    },

    /** Changes fields of an item wherever it stands. */
    update(id: Item['id'], fields: Partial<Item>) {
      const renew = (sections: Section[]) => changed(sections, id, fields)
      const items = new Map(whole.items)
      const item = items.get(String(id))
      if (item) items.set(String(id), { ...item, ...fields })
      whole = { sections: renew(whole.sections), items }
      list.sections = renew(list.sections)
    },
  })

  function filter() {
    list.sections = list.py ? search(whole.items, list.py, rules) : whole.sections
  }

  function toTop() {
    list.classIndex = 0
    list.round++
  }

  return list
}

/** The sections with one item changed; those without it stay the same. */
export function changed(sections: Section[], id: Item['id'], fields: Partial<Item>): Section[] {
  const isIt = (item: Item) => String(item.id) === String(id)
  return sections.map((section) =>
    section.child.some(isIt)
      ? { ...section, child: section.child.map((item) => (isIt(item) ? { ...item, ...fields } : item)) }
      : section,
  )
}
