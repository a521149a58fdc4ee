import type { Item, SearchRules } from './types'

/** A class of the catalogue with its items, or with those of them that are shown. */
export interface Section {
  classId: Item['classId']
  className: string
  child: Item[]
  [field: string]: any
}

export type ItemIndex = ReadonlyMap<string, Item>

/** Items by a field, so that one is found without walking thousands. Of several with one value the first counts. */
export function indexBy(items: readonly Item[], field = 'id'): ItemIndex {
  const index = new Map<string, Item>()
  for (const item of items) if (!index.has(String(item[field]))) index.set(String(item[field]), item)
  return index
}

/** Reads a catalogue reply: the bare list of classes, or the classes beside a flat list of all items. */
export function readCatalogue(data: any): { sections: Section[]; items: ItemIndex } {
  const classes: Section[] = (Array.isArray(data) ? data : data?.classItem) ?? []
  const sections = classes.map((one) => ({
    ...one,
    child: (one.child ?? []).map((item) => ({ classId: one.classId, className: one.className, ...item })),
  }))
  const flat: Item[] = data?.itemList?.length ? data.itemList : sections.flatMap(({ child }) => child)
  return { sections, items: indexBy(flat) }
}

/** Letters and digits are looked for in the initials, anything else in the name. */
export function matches(item: Item, text: string, { initialsOnly }: Pick<SearchRules, 'initialsOnly'> = {}): boolean {
  if (!initialsOnly && !/^[a-z\d]+$/i.test(text)) return String(item.name ?? '').includes(text)
  return String(item.py ?? '')
    .toUpperCase()
    .includes(text.toUpperCase())
}

/** The items that a text finds, by class in the order of the first hits. */
export function search(items: ItemIndex, text: string, rules: SearchRules): Section[] {
  const hits = [...items.values()].filter((item) => matches(item, text, rules))
  return group(rules.byId ? hits.sort((a, b) => Number(a.id) - Number(b.id)) : hits)
}

export function group(items: readonly Item[], nameOf = (item: Item): string => item.className ?? ''): Section[] {
  const sections = new Map<string, Section>()
  for (const item of items) {
    const key = String(item.classId)
    if (!sections.has(key)) sections.set(key, { classId: item.classId, className: nameOf(item), child: [] })
    sections.get(key)!.child.push(item)
  }
  return [...sections.values()]
}

/** Items that came page by page, by class in the order of the class numbers, the shop's default class last. */
export function arrange(items: readonly Item[], classNames: Record<string, any>, defaultClassId: unknown = 0) {
  const isLast = ({ classId }: Item) => Number(String(classId) === String(defaultClassId))
  const sorted = [...items].sort((a, b) => isLast(a) - isLast(b) || Number(a.classId ?? 0) - Number(b.classId ?? 0))
  return group(sorted, ({ classId }) => {
    const found = classNames[String(classId ?? 0)]
    return found?.name ?? found?.categoryName ?? ''
  })
}

/** The rows of a flat list that a text finds, in their names or their initials. */
export const narrow = <One extends Item>(rows: readonly One[], text: string): readonly One[] =>
  text
    ? rows.filter((row) => String(row.itemName ?? '').includes(text) || matches(row, text, { initialsOnly: true }))
    : rows
