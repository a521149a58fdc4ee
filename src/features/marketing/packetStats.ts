/*
 * Brings an answer whose fields may go by several names into one fixed shape. `readStats` picks
 * the part that holds the counts and the one that holds the amounts, and `figures` reads four
 * numbers from each by the lists of names. The use rate is taken from the answer or worked out
 * from the counts, and the rows for each kind go through `figures` again.
 */
import { getTypeText } from '@/records/redPacketRules'

type Fields = Record<string, any>

/** Figures come under one of several names: the first that is there counts. */
const names = {
  issued: ['issueCount', 'total', 'sendCount', 'grantCount', 'issuedCount', 'all', 'count'],
  used: ['usedCount', 'used', 'useCount'],
  unused: ['unusedCount', 'unused', 'unUse', 'unUseCount'],
  expired: ['expiredCount', 'expired', 'invalidCount'],
}
const amountNames: typeof names = {
  issued: ['issueAmount', 'total', 'totalAmount', 'sendAmount', 'grantAmount', 'issuedAmount', 'allAmount'],
  used: ['usedAmount', 'used'],
  unused: ['unusedAmount', 'unused', 'unUseAmount'],
  expired: ['expiredAmount', 'expired'],
}

/**
 * Only undefined counts as absent: a 0 or null under an earlier name ends the search, so the order
 * of the names decides.
 */
const first = (source: Fields, keys: string[]) => source[keys.find((key) => source[key] !== undefined) ?? '']

const figures = (source: Fields, from: typeof names) => ({
  issued: Number(first(source, from.issued)) || 0,
  used: Number(first(source, from.used)) || 0,
  unused: Number(first(source, from.unused)) || 0,
  expired: Number(first(source, from.expired)) || 0,
})

/** What the statistics page shows of an answer. */
export function readStats(data: Fields = {}) {
  // Without a summary the counts are looked for in the answer itself; amounts have no such
  // fallback and become 0.
  const summary = first(data, ['issueSummary', 'countSummary', 'summary'])
  const counts = figures(summary ?? data, names)
  const amounts = figures(first(data, ['amountSummary', 'amount', 'summary']) ?? {}, amountNames)
  const given = first(data, ['useRate', 'usageRate']) ?? summary?.useRate
  // `|| 1` avoids dividing by zero when nothing was issued. 5 used of 20 gives 25.
  const rate = given === undefined ? (100 * counts.used) / (counts.issued || 1) : Number(given) || 0
  // Rows are read without the last name for `issued`, which `slice(0, -1)` cuts off, so `count`
  // has to stay last in that list.
  const kinds: Fields[] = first(data, ['typeStats', 'typeStat', 'typeList', 'list']) ?? []
  return {
    counts,
    amounts,
    useRate: Math.min(100, Math.max(0, Math.round(rate * 10) / 10)),
    kinds: kinds.map((row) => ({
      getType: row.getType as number,
      name: row.getTypeName || getTypeText(row.getType),
      ...figures(row, { ...names, issued: names.issued.slice(0, -1) }),
    })),
    beginDate: data.beginDate as string | undefined,
    endDate: data.endDate as string | undefined,
  }
}
