import { reactive, type UnwrapRef } from 'vue'
import type { Reply } from '@/api/endpoint'
import { changeRows } from './movedRows'
import { onPullDownRefresh, onReachBottom } from './usePage'
import { useRecord } from './useRecord'

interface Options {
  /** The reply's field with the rows, when it is neither `list` nor `data`. */
  key?: string
  pageSize?: number
  /** Off for a list that is not the page's main one: the page then calls `reload` and `more` itself. */
  followPage?: boolean
}

export function rowsOf(reply: Reply, key = ''): any[] {
  const data = reply.data ?? {}
  const rows = Array.isArray(data) ? data : (data.list ?? data.data ?? data[key])
  return Array.isArray(rows) ? rows : []
}

/**
 * A list that loads page by page. `load` asks for one page; the list keeps its rows. One request at a time; the reply
 * to a superseded one is dropped; a page that failed can be asked for again.
 */
export function usePagedList<Row = any, Info = Record<string, any>>(
  load: (page: number, pageSize: number) => Promise<Reply>,
  options: Options = {},
) {
  const pageSize = options.pageSize ?? 20
  const asking = useRecord(
    async () => ({ data: await Promise.all(pages.map((page) => load(page, pageSize))) }),
    take,
    refresh,
  )
  const list = reactive({
    data: [] as Row[],
    page: 1,
    pageSize,
    loading: asking.loading,
    finished: false,
    failed: asking.failed,
    /** No answer has come for these filters: whoever shows counts has none, which isn't 0. */
    unknown: false,
    total: 0,
    totalPage: 0,
    /** The rest of the last reply: counts, totals. */
    info: {} as Info,
    reload,
    restart,
    refresh,
    look,
    more,
    resetList,
  })
  /** The pages that were last asked for, also when they have not come. */
  let pages = [1]
  /** Nobody has tapped for them: they come under the thumb of whoever reads the list. */
  let isAgain = false
  /** The first page as it came. */
  let first: string | undefined
  /** The end of the rows was reached while something was on its way. */
  let wantsMore = false
  /** No answer has come for these filters. */
  let isInfoOld = true

  /** Nothing is listed until the next answer; the page asks for it at once. */
  function resetList() {
    pages = [1]
    Object.assign(list, { data: [], page: 1, finished: false, total: 0, totalPage: 0 })
  }

  /** From the first page. The rows shown stay until the new ones arrive. */
  async function reload() {
    // Should it fail, no further page of what was asked for before may follow.
    list.page = 1
    await ask(1)
  }

  /** From the first page, with other filters: the rows shown are none of them and go at once. */
  function restart() {
    resetList()
    isInfoOld = true
    return reload()
  }

  /** Counts and totals of other filters don't stay, and before the first answer there are none. */
  function forgetInfo() {
    if (isInfoOld) Object.assign(list, { info: {}, unknown: true })
  }

  /**
   * Again, every page that is shown or on its way: whoever has scrolled down to the last of them stays there. After a long
   * list the backend has a rest (`inTurn`).
   */
  async function refresh(): Promise<number> {
    const last = pages.at(-1)!
    await ask(1, last, true)
    // Whoever stands at the end already doesn't reach it again.
    if (wantsMore) await more()
    return 1000 * (last - 1)
  }

  /** For a list that has probably stayed the same: asks for the other pages only when the first one has changed. */
  async function look(): Promise<number> {
    const before = pages
    const { data } = await load(1, pageSize)
    // What has been asked for since then is newer.
    const isOld = pages !== before && pages[0] === 1
    return isOld || JSON.stringify(data) === first ? 0 : refresh()
  }

  /** The next page, unless there is none or one is on its way. After a failure those before it come, too. */
  async function more() {
    wantsMore = list.loading && list.data.length > 0
    if (!list.loading && !list.finished && list.page > 1) await ask(list.failed ? 1 : list.page, list.page)
  }

  async function ask(page: number, last = page, byItself = false) {
    pages = Array.from({ length: last - page + 1 }, (_, index) => page + index)
    isAgain = byItself
    wantsMore = false
    // Counts that come at once don't flicker.
    if (isInfoOld) setTimeout(forgetInfo, 300)
    await asking.load()
    if (list.failed) forgetInfo()
  }

  function take(replies: Reply[]) {
    const reply = replies.at(-1)!
    const isFirst = pages[0] === 1
    if (isFirst) first = JSON.stringify(replies[0]!.data)
    list.unknown = isInfoOld = false
    const rows = replies.flatMap((one) => rowsOf(one, options.key)) as UnwrapRef<Row>[]
    const change = () => (list.data = (isFirst ? rows : [...list.data, ...rows]) as typeof list.data)
    if (isAgain) void changeRows(change)
    else change()
    list.info = (reply.data ?? {}) as typeof list.info
    list.totalPage = reply.data?.totalPage ?? reply.totalPage ?? 0
    list.total = Number(reply.data?.totalNum ?? list.totalPage * pageSize)
    list.finished = !reply.data?.moreData
    list.page = pages.at(-1)! + 1
  }

  if (options.followPage !== false) {
    onPullDownRefresh(reload)
    onReachBottom(more)
  }
  return list
}
