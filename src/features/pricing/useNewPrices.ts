/*
 * Collects typed prices in a reactive map keyed by the flower's id as text. `type` keeps that map
 * up to date, and `commit` checks, confirms and sends its rows, forgetting them only once `send`
 * has succeeded.
 */
import { reactive } from 'vue'
import { useSubmit } from '@/app/useSubmit'
import { confirmed, toast } from '@/platform/dialogs'
import type { Item } from '@/selection'
import { isMoney } from '@/utils/check'

export type Level = 'price' | 'skPrice' | 'hjPrice'

export interface NewPrices extends Partial<Record<Level, string | number>> {
  id: Item['id']
  name: string
}

const typedText = (value: unknown) => String(value ?? '').replace(/\.$/, '')

/**
 * New prices as they are typed, by flower: the rows that show them come and go while somebody scrolls and searches. A
 * flower needs all `levels`, or none is sent.
 */
export function useNewPrices(levels: () => Level[], send: (rows: NewPrices[]) => Promise<unknown>) {
  const typed = reactive(new Map<string, NewPrices>())

  const of = ({ id }: Item): Partial<NewPrices> => typed.get(String(id)) ?? {}

  function type(item: Item, prices: Partial<Record<Level, string | number>>) {
    // Later spreads win: levels typed earlier stay, and those in `prices` replace them. Each call
    // makes a new object, which `commit` relies on.
    const row = { ...of(item), id: item.id, name: item.itemName ?? item.name, ...prices }
    if (levels().some((level) => typedText(row[level]))) typed.set(String(item.id), row)
    else typed.delete(String(item.id))
  }

  // A price left as "12." passes, since `isMoney` sees "12"; "0" does not.
  const isPrice = (value: unknown) => isMoney(typedText(value)) && Number(value) > 0

  const commit = useSubmit(async () => {
    const rows = [...typed.values()]
    if (!rows.length) return toast('没有修改')
    const wrong = rows.find((row) => !levels().every((level) => isPrice(row[level])))
    if (wrong) return toast(`【${wrong.name}】的价格填写错误`)
    if (!(await confirmed('确认修改？'))) return
    await send(rows)
    // A row typed anew during sending is another object by now, so it stays for the next commit.
    for (const row of rows) if (typed.get(String(row.id)) === row) typed.delete(String(row.id))
  })

  return { typed, of, type, commit }
}
