import { pageTo } from '@/app/pageTo'
import type { Column } from '@/components/kit/ReportTable.vue'
import type { BalanceChange, LevelChange, ScoreChange } from '@/records/customerMoney'
import { isEmpty } from '@/utils/check'
import { shortDateTime } from '@/utils/date'

const number = (value: unknown) => Number(value) || 0
const isThere = (text: unknown) => !isEmpty(text) && String(text).trim() !== ''

export const signedAmount = ({ io, amount }: Pick<BalanceChange, 'io' | 'amount'>): string =>
  `${Number(io) === 0 ? '-' : '+'}${number(amount)}`

/** Where a change came from; what came from elsewhere leads nowhere. */
export function sourceOf({ capitalType, relateId }: BalanceChange): string {
  const pages: Record<number, string> = { 0: '/admin/order/detail', 59: '/admin/order/refundDetail' }
  const url = pages[Number(capitalType ?? -1)]
  return url && number(relateId) ? `${url}?id=${relateId}` : ''
}

export function openSource(row: BalanceChange) {
  const url = sourceOf(row)
  if (url) pageTo(url)
}

/** A bill behind a change; one without an id can be read and not opened. */
export interface Link {
  text: string
  url?: string
}

const link = (text: string, url: string, id: unknown): Link => ({
  text,
  ...(number(id) > 0 && { url: `${url}?id=${id}` }),
})

/** The bills behind a change of a balance. Those of the whole balance may come from a clearing. */
export function linksOf(row: BalanceChange, whole: boolean): Link[] {
  const links: Link[] = []
  const settled = number(row.settleId) > 0
  if (whole && (number(row.clearId) > 0 || isThere(row.clearSn))) {
    const text = `结账单 ${row.clearSn || row.settleNo || ''} · 本单销${number(row.clearAmount)}元`
    links.push(number(row.clearId) ? link(text, '/admin/clear/info', row.clearId) : settleLink(text, row))
  } else if (settled || (whole && isThere(row.settleNo))) {
    links.push(settleLink(`结账单 ${row.settleNo ?? ''} · ${number(row.settleAmount)}元`, row))
  }
  if (!whole && number(row.settleAmount) > 0 && number(row.becomeBalance) > 0) {
    links.push({ text: `余额 ${number(row.becomeBalance)}元` })
  }
  if (number(row.refundOrderId) > 0) {
    links.push(link(`订单 ${row.refundOrderSn ?? ''}`, '/admin/order/detail', row.refundOrderId))
  }
  return links
}

const settleLink = (text: string, { settleId }: BalanceChange) => link(text, '/admin/settle/detail', settleId)

type Logged = BalanceChange | LevelChange

/** The columns that logs share. The day stands over the time, so that the event has room. */
export const timeColumn = <Row extends Logged>(head = '日期'): Column<Row> => ({
  head,
  kind: 'time',
  width: 90,
  text: ({ addTime }) => shortDateTime(addTime),
})
export const eventColumn = <Row extends { event: string }>(): Column<Row> => ({
  head: '事项',
  text: ({ event }) => event || '-',
})
export const staffColumn = <Row extends { staffName: string }>(): Column<Row> => ({
  head: '操作',
  width: 110,
  text: ({ staffName }) => staffName,
})

const signed = (value: number) => (value > 0 ? `+${value}` : String(value))

/** What somebody has bought, or earned by it. A total of 0 is one. */
export const scoreColumns = (total: 'buyAmount' | 'growth' | 'integral', head: string): Column<ScoreChange>[] => [
  {
    head: '日期',
    kind: 'time',
    width: 90,
    text: ({ createTime }) => (createTime?.length > 10 ? shortDateTime(createTime) : createTime || '-'),
  },
  eventColumn(),
  { ...staffColumn(), text: ({ staffId, staffName }) => (number(staffId) > 0 ? staffName : '') },
  { head: '变动', kind: 'amount', width: 130, text: ({ num }) => signed(number(num)) },
  { head, kind: 'number', width: 130, text: (row) => number(row[total]) },
]
