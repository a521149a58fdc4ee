import { computed, type MaybeRefOrGetter, shallowReactive, shallowRef, toValue, watch } from 'vue'
import type { Reply } from '@/api/endpoint'
import { openDrafts } from '@/app/useDraft'
import { beginAnew } from '@/app/useRequestId'
import { confirmed, toast } from '@/platform/dialogs'
import { hitRemind, noStockRemind } from '@/platform/sound'
import { storage } from '@/platform/storage'
import { useSelectionStore } from '@/stores/selection'
import { yuan } from '@/utils/money'
import type { ItemIndex } from './catalogue'
import { formKey, type ListId, picksKey, storageKey, storeKey } from './keys'
import { type LimitBuy, lineTotal, totals } from './money'
import * as core from './rows'
import type { Change, Note, Rows } from './rows'
import type { Item, Profile, Row } from './types'

const noRows: Rows = []
const noLimits: readonly LimitBuy[] = []

const refusals: Record<Note, (item: Item) => string> = {
  short: () => '库存不足哦',
  capped: ({ bigNum }) => `库存还剩${bigNum}`,
  none: () => '库存不足',
  priceless: () => '没价格商品',
  gone: () => '没有货了',
  left: ({ bigNum }) => `库存只剩${bigNum}`,
}

/** How often each list has been emptied: what is chosen after that is another one. */
const rounds = new Map<string, number>()

export type Selection = ReturnType<typeof useSelection>

/**
 * One list of chosen goods, shared by all pages that take it up and kept over a restart.
 *
 * `id` tells whose list it is: the customer, the supplier, the draft. It may become known later.
 */
export function useSelection(profile: Profile, id?: MaybeRefOrGetter<ListId>) {
  const store = useSelectionStore()
  const key = computed(() => storeKey(profile, toValue(id)))
  const storedAs = computed(() => storageKey(profile, toValue(id)))
  const picksStoredAs = computed(() => picksKey(profile, toValue(id)))
  const formStoredAs = computed(() => formKey(profile, toValue(id)))

  const selectList = computed<Rows>(() => store.selectInfo[key.value] ?? noRows)
  const limitBuyList = computed<readonly LimitBuy[]>(() => store.limitBuyInfo[key.value] ?? noLimits)
  const sums = computed(() => totals(selectList.value, profile, limitBuyList.value))

  const catalogue = shallowRef<ItemIndex>()

  /** The rows by their key, so that a card follows its own row alone. */
  const byKey = shallowReactive(new Map<string, Row>())
  watch(
    selectList,
    (rows) => {
      const now = new Map(rows.map((row) => [core.rowKey(row, profile), row]))
      for (const gone of byKey.keys()) if (!now.has(gone)) byKey.delete(gone)
      for (const [at, row] of now) byKey.set(at, row)
    },
    { immediate: true, flush: 'sync' },
  )
  watch(key, takeUp, { immediate: true, flush: 'sync' })

  function takeUp() {
    if (profile.restores) restore()
    if (!selectList.value.length && !openDrafts.has(formStoredAs.value)) forgetForm()
  }

  /** A new list doesn't inherit what was typed beside an earlier one. */
  function forgetForm() {
    if (formStoredAs.value) storage.remove(formStoredAs.value)
  }

  /** Takes the stored list back, unless the list is in use. */
  function restore() {
    if (selectList.value.length || !storedAs.value) return
    const rows = storage.getJson<Row[]>(storedAs.value)
    if (Array.isArray(rows) && rows.length) save(profile.merges ? core.merge(rows) : rows)
  }

  /** Replaces the whole list, here and in storage. */
  function save(info: Rows) {
    dropPicks(info)
    if (!info.length) {
      endRound()
      forgetForm()
    }
    store.setSelectInfoByType({ type: key.value, info })
    if (storedAs.value) storage.setJson(storedAs.value, info)
  }

  /** The colours picked for a row leave with it; they would go out with the next order. */
  function dropPicks(rows: Rows) {
    const gone = selectList.value.filter((row) => Number(row.variety) === 1 && !core.find(rows, row, profile))
    if (!gone.length || !picksStoredAs.value) return
    const picks = storage.getJson<{ ptItemId: unknown }[]>(picksStoredAs.value)
    if (!Array.isArray(picks)) return
    storage.setJson(
      picksStoredAs.value,
      picks.filter(({ ptItemId }) => !gone.some(({ itemId }) => String(itemId) === String(ptItemId))),
    )
  }

  function endRound() {
    rounds.set(key.value, roundOf() + 1)
    beginAnew(key.value)
  }
  const roundOf = () => rounds.get(key.value) ?? 0

  /**
   * Called as the list goes out; what it gives is called after the answer. That empties the list with all that goes with it,
   * but for what has been chosen since by somebody who didn't wait. True when the list that went out is empty now.
   */
  function sending(): () => boolean {
    const [sent, round, form] = [selectList.value, roundOf(), storage.get(formStoredAs.value)]
    return () => {
      if (roundOf() !== round) return false
      const rest = selectList.value.filter((row) => !sent.some((one) => core.isSame(one, row, profile)))
      if (rest.length) {
        save(rest)
        // A freight that was typed for what has gone out isn't theirs.
        if (storage.get(formStoredAs.value) === form) forgetForm()
      } else clear()
      return !rest.length
    }
  }

  /** Empties the list with all that goes with it. */
  function clear() {
    endRound()
    store.resetSelectInfoByType(key.value)
    store.resetLimitBuyInfoByType(key.value)
    if (storedAs.value) storage.remove(storedAs.value)
    if (picksStoredAs.value) storage.remove(picksStoredAs.value)
    forgetForm()
  }

  /** Asks first, where the list has a question. True when the list was cleared. */
  async function removeFromSave(): Promise<boolean> {
    if (profile.clear.asks && !(await confirmed(profile.clear.asks))) return false
    clear()
    if (profile.clear.asks) toast('已清除')
    return true
  }

  /**
   * For calls that send the list, `send(…).catch(cart.dropGone)`: what the refusal names as gone, such as a deleted flower,
   * leaves the list, and the rest can be sent.
   */
  function dropGone(reason: Partial<Reply>): never {
    const gone: number[] = reason.gone ?? []
    if (gone.length) {
      // A bouquet on the same bill may have the number of the flower that has gone.
      const isOther = ({ property }: Row) => profile.sameRow === 'property' && Number(property) === 0
      save(selectList.value.filter((row) => isOther(row) || !gone.includes(Number(row.id))))
      toast(`${reason.msg}，已从清单中移除`)
    }
    throw reason
  }

  /** Saves what a change led to and says what stood against it. True when nothing did. */
  function apply({ rows, note }: Change, item: Item, sounds = false): boolean {
    const changes = rows !== selectList.value
    if (changes) save(rows)
    if (!note) {
      if (changes && sounds && profile.sounds) hitRemind()
      return true
    }
    if (note === 'short') noStockRemind()
    toast(refusals[note](item))
    return false
  }

  return {
    profile,
    /** For `useRequestId`: what is tried with the list stays the same try as long as the list. */
    get key() {
      return key.value
    },
    /** For `useDraft`: what is typed beside the list stays as long as the list. */
    get formKey() {
      return formStoredAs.value
    },
    get selectList() {
      return selectList.value
    },
    get allPrice() {
      return sums.value.price
    },
    /** `bigLength`, `smallLength` and `weight`. */
    get allCount() {
      return sums.value
    },
    get allReachDiscountAmount() {
      return sums.value.saving
    },
    get hasNoStock() {
      return selectList.value.some((row) => core.exceedsStock(row, row.bigCount, row.smallCount))
    },

    /** The item's row, if it has one. */
    find: (item: Item): Row | undefined => byKey.get(core.rowKey(item, profile)),
    /** The item as its card shows it: with the counts, price and remark of its row. */
    info: (item: Item): Row => core.stamp(item, byKey.get(core.rowKey(item, profile)), profile),
    /** A class's chosen count, for the badge on its tab. */
    classCount(classId: Item['classId']) {
      const rows = selectList.value.filter((row) => String(row.classId) === String(classId))
      const sum = (count: 'bigCount' | 'smallCount') => rows.reduce((all, row) => all + core.number(row[count]), 0)
      return { bigCount: sum('bigCount'), smallCount: sum('smallCount') }
    },
    lineTotal: (row: Row) => yuan(lineTotal(row, profile, limitBuyList.value)),

    /** Plus and minus. */
    step: (item: Item, move: 'add' | 'sub') => apply(core.step(selectList.value, item, move, profile), item, true),
    /** One unit more for an item whose barcode was read. */
    scan: (item: Item) => apply(core.scan(selectList.value, item, profile), item, true),
    /** Sets counts, price and remark as the item carries them; without a count its row leaves. */
    put: (item: Item) => apply(core.put(selectList.value, item, profile), item),
    remove: (item: Item) => apply({ rows: core.remove(selectList.value, item, profile) }, item),
    /** Takes over the prices of a catalogue that has just been loaded. */
    refresh(items: ItemIndex) {
      catalogue.value = items
      if (selectList.value.length) save(core.refresh(selectList.value, items, profile))
    },
    /** As it was last loaded, or the part of it that was. */
    get catalogue() {
      return catalogue.value
    },

    restore,
    save,
    clear,
    sending,
    removeFromSave,
    dropGone,

    /** The backend's answer about limited goods at checkout. */
    get limitBuyList() {
      return limitBuyList.value
    },
    setLimitBuy: (info: readonly LimitBuy[]) => store.setLimitBuyInfoByType({ type: key.value, info }),
  }
}
