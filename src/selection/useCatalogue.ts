import { shallowReactive } from 'vue'
import { CallFailure, type Reply } from '@/api/endpoint'
import { isQuiet } from '@/app/client'
import { type Failed, failureOf } from '@/app/useRecord'
import { useRetry } from '@/app/useRetry'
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

  const list = shallowReactive({
    /** The classes shown, and the same as tabs: a tap on a tab scrolls to its class. */
    sections: [] as Section[],
    get classes(): Section[] {
      return list.sections
    },
    classIndex: 0,
    /** Counts up when the list starts anew from its top. */
    round: 0,
    /** The search text. */
    py: '',
    loading: false,
    failed: false as Failed,
    reload: () => reload(),
    /**
     * Loads again under the thumb of whoever reads it. Thousands of flowers keep a slow phone busy for a second or two, and
     * then it has a rest (`inTurn`).
     */
    async refresh(): Promise<number> {
      const start = performance.now()
      await reload(list.sections.length > 0)
      return 4 * (performance.now() - start)
    },

    /** Applies `py`. While it is being typed, texts that would find half the shop are passed over. */
    search(typing = true) {
      if (list.py && typing && rules.quiet.test(list.py)) return
      show()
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
  const retry = useRetry(list.refresh)
  let asked = 0

  async function reload(stays = false) {
    const mine = ++asked
    list.loading = true
    if (!isQuiet()) list.failed = false
    try {
      const { data } = await load()
      if (mine !== asked) return
      list.failed = false
      retry.answered()
      whole = readCatalogue(data)
      selection?.refresh(whole.items)
      show(stays)
    } catch (reason) {
      if (mine === asked) {
        list.failed = failureOf(reason)
        retry.failed(reason)
      }
      if (!(reason instanceof CallFailure)) throw reason
    } finally {
      if (mine === asked) list.loading = false
    }
  }

  function show(stays = false) {
    list.sections = list.py ? search(whole.items, list.py, rules) : whole.sections
    if (stays) return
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
