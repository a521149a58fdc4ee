/**
 * Adding endpoints: a file in areas/, which is loaded by itself.
 *
 *   const notices = stored('notices', (): Notice[] => [])                       // by shop, in a module of their own
 *   on(noticeApi.getList, (query, { shop }) => paged(notices(shop), query))     // what comes back is `data`
 *   on(noticeApi.getDetail, ({ id }, { shop }) => found(notices(shop), id, '公告不存在'))
 *   on(noticeApi.add, ({ title }, { shop }) => {
 *     if (!title) return refuse('请填写标题')                                    // `code` 0 with this text
 *     notices(shop).push({ id: newId(), title })
 *   })                                                                          // other fields: reply({ msg, data })
 *
 * Records are plain objects, of what JSON can hold. What a call has changed is on the disk before its answer leaves, and a
 * call that breaks or is refused changes nothing. Look records up anew in every call, and add to long lists at their end.
 * What changes outside of a call, by a timer or after an `await`, stands in `change(() => …)`.
 *
 * Two rules:
 * - No `await` between looking and changing. Only that keeps two phones from selling the last bundle twice.
 * - What doesn't depend on the row stands before the loop: a shop has ten thousand orders, and one call at a time.
 *
 * Whoever adds an endpoint chooses who may call it: `on` all staff, `onMoney` those who may see the shop's money, `onSuper`
 * those who may set stock and prices by hand, `onOpen` everybody. `onPicture` is for endpoints to which pictures are sent.
 *
 * Parameters arrive as text, whatever was sent: `Number(id)`, `moneyOf(amount)`, `countOf(num)`, `oneOf(payWay, [0, 1, 4])`,
 * `listOf(ids)`.
 * Periods: lists.ts. Tests: testing.ts.
 * Stock, orders and money change through the functions of stock/, orders/ and money/ alone.
 */
import type { Endpoint, Known } from '../src/api/endpoint'
import type { Staff } from '../src/records/shop'
import { isMoney } from '../src/utils/check'
import type { Account, ShopBooks } from './shop'

/** The caller and the shop, both known by the token alone. */
export interface Caller {
  token: string
  account: Account
  staff: Staff
  shop: ShopBooks
  /** The origin by which the app reached the backend, for complete addresses. */
  origin: string
  files: File[]
  /** All that was sent. */
  query?: Record<string, any>
  /** The earlier call under the same name (`once`). It leaves with the answer unless it is the same as this one. */
  known?: Known & { isSame: boolean }
}

export type Guest = Partial<Caller> &
  Pick<Caller, 'origin' | 'files'> & {
    /** The phone's address in the net: guests are told apart by it. Those of one network share it. */
    address?: string
  }

/** Parameters as they arrive: every value a text, each possibly missing. */
type Query<P> = 0 extends 1 & P ? any : P extends object ? { [Key in keyof P]?: string } : any

export class Refusal extends Error {
  constructor(
    msg: string,
    readonly fields: Record<string, unknown> = {},
  ) {
    super(msg)
  }
}

/** Ends the call with `code` 0 and this text for the user, and with fields for the app if there are any. */
export function refuse(msg: string, fields?: Record<string, unknown>): never {
  throw new Refusal(msg, fields)
}

export class Answer {
  constructor(readonly fields: Record<string, unknown>) {}
}

/**
 * A reply with fields beside `data`, such as another `msg`, which one endpoint uses for a record. With `reads` the call has
 * changed nothing, where read and write have one path.
 */
export const reply = (fields: { data?: unknown; msg?: unknown; [field: string]: unknown }) => new Answer(fields)

type Result<R> = R | void | Answer | Promise<R | void | Answer>

type Handler = (query: any, caller: any) => unknown

export interface Route {
  handler: Handler
  open: boolean
  /** Its calls change nothing. */
  reads: boolean
  /** Its calls bring pictures or other files, and may be long. */
  pictures?: boolean
}

/** Verb and path, in one text, to what answers. */
export const routes = new Map<string, Route>()

export const routeKey = (verb: string, path: string) => `${verb} ${path}`

/** Paths that answer without a login, also where nothing handles them yet. */
export const isOpenPath = (path: string) =>
  /^\/(auth|apply|map)\//.test(path) || path === '/region/tree' || path === '/express/get-has-map'

/** Endpoints that two areas claim; the tests want this empty. */
export const claimedTwice: string[] = []

function register({ verb, path, reads }: Endpoint, handler: Handler, open: boolean) {
  const key = routeKey(verb, path)
  if (routes.has(key)) {
    claimedTwice.push(key)
    console.error(`two areas answer ${key}: the later one counts`)
  }
  routes.set(key, { handler, open, reads })
}

/** Answers an endpoint for signed-in callers. */
export function on<P, R>(endpoint: Endpoint<P, R>, handler: (query: Query<P>, caller: Caller) => Result<R>) {
  if (isOpenPath(endpoint.path)) throw new Error(`${endpoint.path} is open to guests: use onOpen`)
  register(endpoint, handler, false)
}

const onlyWith =
  (right: 'finance' | 'super', msg: string) =>
  <P, R>(endpoint: Endpoint<P, R>, handler: (query: Query<P>, caller: Caller) => Result<R>) =>
    on(endpoint, (query, caller) => (caller.staff[right] ? handler(query, caller) : refuse(msg)))

/** Answers an endpoint for those who may see the shop's money: its balances, its profit, what it pays. */
export const onMoney = onlyWith('finance', '您没有查看财务的权限')

export const mayNotPrice = '您没有改库存改价的权限'

/** Answers an endpoint that sets stock or prices by hand, for those who may. */
export const onSuper = onlyWith('super', mayNotPrice)

/** Answers an endpoint to which pictures or other files are sent: up to 16 MB, where other calls end at 1 MB. */
export function onPicture<P, R>(endpoint: Endpoint<P, R>, handler: (query: Query<P>, caller: Caller) => Result<R>) {
  on(endpoint, handler)
  withPictures(endpoint)
}

/** The same for an endpoint that has been given to fewer callers. */
export const withPictures = ({ verb, path }: Endpoint) => void (routes.get(routeKey(verb, path))!.pictures = true)

/** Answers an endpoint for everybody; who is signed in comes along. */
export function onOpen<P, R>(endpoint: Endpoint<P, R>, handler: (query: Query<P>, guest: Guest) => Result<R>) {
  register(endpoint, handler, true)
}

const mostMoney = 9_999_999.99

/**
 * An amount in yuan, as people type it; anything else is refused in these words. 0 is an amount. Where it isn't:
 * `moneyOf(price) || refuse('请填写价格')`; where the field may be left empty: `moneyOf(fee || 0)`.
 */
export function moneyOf(value: unknown, msg = '金额错误'): number {
  // Amount fields leave the point of "12." standing.
  const text = String(value ?? '').replace(/\.$/, '')
  if (!isMoney(text)) refuse(msg)
  return Number(text) <= mostMoney ? Number(text) : refuse('金额过大，请重新输入')
}

/** A whole number from 0 on, such as of pieces, bundles or days. 0 and empty fields are as with `moneyOf`. */
export function countOf(value: unknown, msg = '数量错误'): number {
  return /^\d{1,7}(\.0*)?$/.test(String(value ?? '')) ? Number(value) : refuse(msg)
}

/** The one of these values that was sent; anything else is refused. */
export const oneOf = <const T extends string | number>(value: unknown, allowed: readonly T[], msg = '参数错误'): T =>
  allowed.find((one) => String(one) === String(value)) ?? refuse(msg)

/** The list that was sent, as JSON text or a single value. */
export function listOf<T = any>(value: unknown): T[] {
  if (Array.isArray(value)) return value.filter((row) => row !== null)
  if (value === undefined || value === null || value === '') return []
  const text = String(value)
  if (!text.startsWith('[')) return [text as T]
  try {
    return listOf(JSON.parse(text))
  } catch {
    return refuse('数据格式错误')
  }
}
