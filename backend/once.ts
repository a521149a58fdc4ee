/**
 * What keeps a second try from doing a thing twice.
 *
 * once         endpoints that add something · their answer, by `requestId` · thirty days
 * giveUp       the app, before the next sale · that nothing is to be done under a `requestId` · thirty days
 * answerAgain  app.ts, for every other change · its answer, by `callId` · two minutes
 * hasAnswered  the app's shared forms, before they are saved again · whether `answerAgain` knows of the last try
 */
import { createHash } from 'node:crypto'
import { countedZero } from '../src/records/stock'
import { day } from '../src/utils/date'
import { total } from './money/figures'
import { Answer, type Caller, listOf, refuse } from './on'
import { type ShopBooks, stored } from './shop'
import { now, timeText } from './time'

interface Kept {
  data?: unknown
  fields?: Record<string, unknown>
  /** The call, as a mark of 16 characters and in a few words for people. */
  asked?: string
  words?: string
  at?: number
}

/** The caller; `once` sets `known` when something had been done under the name before. */
type Doer = Pick<Caller, 'shop' | 'query' | 'known'>

/** The answers to calls with a name, by day and name. */
const answers = stored('answers', (): Record<string, Record<string, Kept>> => ({}))

/** For so many days a call that comes again is known. */
const keptFor = 30

/** The app waits a minute for an answer. Whoever asks for the same within the next one means the same. */
const soon = 2 * 60_000

const answerTo = ({ shop }: Doer, requestId: string | undefined): Kept | undefined =>
  requestId ? Object.values(answers(shop)).findLast((names) => names[`#${requestId}`])?.[`#${requestId}`] : undefined

function keep({ shop }: Doer, requestId: string, kept: Kept) {
  const days = answers(shop)
  const today = day(now())
  if (!days[today]) {
    days[today] = {}
    for (const old of Object.keys(days).sort().slice(0, -keptFor)) delete days[old]
  }
  days[today][`#${requestId}`] = kept
}

export const markOf = (query: object) =>
  createHash('sha256').update(JSON.stringify(query)).digest('base64').slice(0, 16)

/** What forms call their record's name. */
const names = ['title', 'name', 'name1', 'shopName', 'categoryName', 'useCaseName', 'adName', 'address']

/** A name for a dialog. Of a long one both ends stay: what sets it apart from the next often comes last. */
export function short(name: unknown): string {
  const letters = [
    ...String(name ?? '')
      .trim()
      .replace(/\s+/g, ' '),
  ]
  return letters.length > 20 ? [...letters.slice(0, 11), '…', ...letters.slice(-8)].join('') : letters.join('')
}

/** The first of several, and how many there are: "红玫瑰等3种". */
export function firstOf(all: string[], unit = '种'): string {
  const { size } = new Set(all)
  return short(all[0]) + (size > 1 ? `等${size}${unit}` : '')
}

/** A call in a few words: the record's name, its amount, the first of its flowers or goods, and how many there are. */
function wordsOf(shop: ShopBooks, query: Record<string, any>): string {
  const name = names.map((field) => query[field]).find(Boolean)
  const sum = Number(query.amount || query.price || query.modifyPrice)
  const flowers = query.product || query.itemInfo
  const lines = listOf(flowers || query.goods || query.goodsInfo)
  const nameOf = ({ goodsId, productId = goodsId, property = flowers ? 1 : 0 }: Record<string, unknown>): string =>
    (Number(property) ? shop.materials : shop.goods).find(({ id }) => id === Number(productId))?.name ?? ''
  const counted = (field: 'bigNum' | 'smallNum' | 'num') =>
    total(lines, (line) => Number(line[field]) % countedZero || 0)
  const [count, stems] = [counted('bigNum') || counted('num') || Number(query.num), counted('smallNum')]
  return [
    short(name),
    sum && `¥${sum}`,
    firstOf(lines.map(nameOf)),
    (lines.length || count) && `数量${count || 0}${stems ? `/${stems}` : ''}`,
  ]
    .filter(Boolean)
    .join(' ')
}

const givenUp = 'given up'

/** Whether something has been done under the name. */
export const isDone = (caller: Doer, requestId?: string): boolean => !!answerTo(caller, requestId)

/**
 * Does what a call asks for the first time that it comes. Whatever comes under the same name after that does nothing and
 * gets the same answer; the app learns from `known` what had been done, and whether it is what was asked now. Looks up,
 * checks and changes all stand in `act`, which doesn't wait. `words` tell people what has been done, and for whom: they must
 * know it from the next one. Without them something was added, by the name in its form.
 *
 *   on(rechargeApi.add, ({ requestId, ...form }, caller) =>
 *     once(caller, requestId, () => recharge(caller, form), (said) => `充值 ${nameOf(form)} ${said}`),
 *   )
 */
export function once<R>(
  caller: Doer,
  requestId: string | undefined,
  act: () => R,
  words = (said: string, _result: R): string => `添加 ${said}`,
): R {
  if (!requestId) return act()
  const { query } = caller
  const first = answerTo(caller, requestId)
  if (first?.data === givenUp) return refuse('已经放弃，没有提交')
  if (first) {
    const { asked, at = 0, words: done, fields, data } = first
    const isSame = !query || (asked === markOf(query) && now().getTime() - at < soon)
    const time = timeText(new Date(at))
    caller.known = { isSame, time: time.slice(time.startsWith(day(now())) ? 11 : 5, 16), words: done }
    return (fields ? new Answer(fields) : data) as R
  }

  const result = act()
  keep(caller, requestId, {
    ...(result instanceof Answer ? { fields: result.fields } : { data: result }),
    ...(query && { asked: markOf(query), words: words(wordsOf(caller.shop, query), result) }),
    at: now().getTime(),
  })
  return result
}

/** Calls a try off: `known` says whether it had been done. If not, it never will be. */
export function giveUp(caller: Doer, requestId: string | undefined) {
  if (answerTo(caller, requestId)?.data !== givenUp) once(caller, requestId, () => givenUp)
}

/** Says more of what is done under the name. What has been called off since is not what is asked for now. */
export function tell(caller: Doer, requestId: string | undefined, words: string, stands: boolean) {
  const { known } = caller
  Object.assign(answerTo(caller, requestId) ?? {}, { words })
  if (known) Object.assign(known, { words, isSame: known.isSame && stands })
}

/**
 * What a form has changed, of all that it sends: it names those fields in `changed`, and whatever somebody else has saved
 * in the others meanwhile stays. A list that was emptied is named, but doesn't come.
 */
export function changesOf({ changed, ...form }: Record<string, any>): Record<string, any> {
  if (changed === undefined) return form
  const fields: string[] = changed.split(',')
  return {
    ...Object.fromEntries(fields.map((field) => [field, form[field] ?? ''])),
    ...(fields.includes('stock') && { oldStock: form.oldStock, typed: form.typed }),
  }
}

type Answers = Map<string, { at: number; answer: Promise<unknown> }>

/** The answers to each account's latest changes, by their names; guests share one list. */
const latestOf = new Map<number | undefined, Answers>()
const mostLatest = 500

/**
 * Every change that the app asks for has a name of its own. One that comes again, because its answer got lost, is answered
 * the same and does nothing: an order that has been sent would refuse to be sent. Later on it is done: "全部发货" means
 * other orders by then. What must be known over a restart, or may have changed meanwhile, has a `requestId`.
 */
export function answerAgain<R>(name: string, act: () => Promise<R>, accountId?: number): Promise<R> {
  const latest = latestOf.get(accountId) ?? new Map()
  latestOf.set(accountId, latest)
  const at = now().getTime()
  const known = latest.get(name)
  if (known && at - known.at < soon) return known.answer as Promise<R>
  const answer = act()
  latest.set(name, { at, answer })
  answer.catch(() => latest.delete(name))
  if (latest.size > mostLatest) latest.delete(latest.keys().next().value!)
  return answer
}

/** Whether a florist's change has been done, as long as it is among the latest. */
export const hasAnswered = async (name: string, accountId: number): Promise<boolean> =>
  !!(await latestOf
    .get(accountId)
    ?.get(name)
    ?.answer.then(
      () => true,
      () => false,
    ))
