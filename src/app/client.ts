import { type CallConfig, CallFailure, type Client, type Params, type Reply } from '@/api/endpoint'
import { hideLoading, showLoading, toast } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { constant } from '@/utils/constants'
import { formBody, parse } from '@/utils/query'
import { newRequestId } from '@/utils/requestId'
import { emit } from './events'
import { type LivePage, topPage } from './pageStack'

declare global {
  interface Window {
    /** The request that index.html has already sent. */
    early?: { url: string; token: string; reply: Promise<Response> }
  }
}

/** Network time-out of the whole app. */
export const timeout = 60_000

/** How far the phone's clock is ahead of the backend's. */
let ahead = 0
export const backendNow = () => new Date(Date.now() - ahead)

function headers(token: string): Record<string, string> {
  const sent: Record<string, string> = {
    'Content-Type': 'application/x-www-form-urlencoded;charset=UTF-8',
    appVersion: '3',
  }
  if (token) sent.token = token
  const account = storage.get('account')
  if (account) sent.account = encodeURIComponent(account)
  const shopId = storage.get('shopId')
  if (constant.source === 'mobile' && Number(shopId)) sent.shopId = shopId
  return sent
}

/** A change with the name by which the backend knows it. */
interface Change {
  asked: string
  callId: string
}

/**
 * The last change in each area of the backend whose answer got lost. Asked for once more it keeps its name, and is neither
 * done twice nor refused.
 */
const lost = new Map<string, Change>()
const areaOf = (url: string) => url.split('/')[1]!

/** When something was last changed from this phone. */
let changedAt = -Infinity
export const lastChangeAt = () => changedAt

let quiet = false
/** Whether what is asked for now is asked for by itself once more. */
export const isQuiet = () => quiet

/** Asks for something once more by itself: nobody waits for it, and nobody is told when it fails again. */
export function quietly<R>(ask: () => R): R {
  quiet = true
  try {
    return ask()
  } finally {
    quiet = false
  }
}

let lookedAt: number | undefined

/** Sends what was made of a record as it stood then. The backend refuses it when anything in its area has been changed since. */
export function asLookedAt<R>(time: number | undefined, send: () => R): R {
  lookedAt = time
  try {
    return send()
  } finally {
    lookedAt = undefined
  }
}

/**
 * When a change for which somebody waited last succeeded. Right after it pages look again: if that fails, the florist still
 * reads of the success, unless another change has failed since.
 */
let doneAt = -Infinity
/** The success of which the florist has read that its figures are still to come. */
let toldOf = doneAt
const afterwards = 3000

/**
 * Callers with `hideError` repeat a lost call themselves. A form that has looked knows what became of it, and of what a
 * colleague has changed since: it is done anew.
 */
function named(url: string, params: Params, { reads, hideError }: CallConfig): Change | undefined {
  if (reads || hideError) return undefined
  const asked = url + formBody(params)
  const before = lost.get(areaOf(url))
  lost.delete(areaOf(url))
  return before?.asked === asked && !lookedAt ? before : { asked, callId: newRequestId() }
}

/**
 * The loading mask of a page. Whoever comes back from another one finds it again: nothing that is on its way may be changed
 * meanwhile. A page that can be left by now, though something is still being booked there, stays free.
 */
export function maskOn(page: LivePage | undefined, title = '') {
  let unmask = topPage.value === page ? showLoading(title) : () => {}
  const isBooking = page?.isBooking
  const again = () => void (page?.isBooking === isBooking && (unmask = showLoading(title)))
  page?.hooks.show.add(again)
  return () => {
    page?.hooks.show.delete(again)
    unmask()
  }
}

async function send(
  url: string,
  request: RequestInit,
  config: CallConfig,
  change?: Change,
): Promise<Reply | undefined> {
  const token = storage.get('token')
  const asking = topPage.value
  const isAgain = quiet
  const begun = performance.now()
  const unmask = config.loading && !isAgain && maskOn(asking, config.loading === true ? '' : config.loading)
  let status = 0
  let reply: Reply | undefined
  try {
    const early = window.early
    if (early?.url === url) window.early = undefined
    const response = await (early?.url === url && early.token === token
      ? early.reply
      : fetch(/https?:\/\/[\w.]/.test(url) ? url : constant.hostUrl + url, {
          ...request,
          headers: headers(token),
          cache: 'no-store',
          signal: AbortSignal.timeout(config.patience ?? timeout),
        }))
    status = response.status
    ahead = Date.now() - (Date.parse(response.headers.get('date') ?? '') || Date.now())
    reply = await response.json()
  } catch (error) {
    console.error(url.split('?')[0], error)
  }
  if (unmask) unmask()

  if (reply?.isOutdated) throw new CallFailure({ isOutdated: true })
  const answered = status === 200 && typeof reply === 'object' && reply !== null
  const code = answered ? Number(reply!.code) : undefined
  // A late reply to an older login must not end the one that has followed it.
  if (code === 2 && token === storage.get('token')) {
    storage.remove('token', 'shopUser', 'account')
    if (token) emit('loginEnded')
  }
  if (answered) emit('answered')
  if (!config.reads) emit(code === 1 ? 'called' : answered ? 'refused' : 'lost', url.split('?')[0]!)
  if (!config.reads && code === 1) changedAt = performance.now()
  if (config.hideError) return reply
  if (!config.reads && (config.loading || code !== 1)) doneAt = code === 1 ? performance.now() : -Infinity
  const isAfterwards = config.reads && begun - doneAt < afterwards
  const isWaitedFor = !isAgain || (isAfterwards && toldOf !== doneAt)
  // A failed change is always told; a failed look only while its page is still on top, and nothing is being booked there:
  // it would take away the mask, and whoever reads of a failure tries again.
  const isSeen = !config.reads || (isWaitedFor && (!asking || (topPage.value === asking && !asking.isBooking)))
  const isNews = isSeen && config.isNews?.(reply) !== false
  if (!answered) {
    if (change) lost.set(areaOf(url), change)
    if (isNews && isAfterwards) toldOf = doneAt
    if (isNews) toast(isAfterwards ? '操作已成功，最新数据还没有加载出来' : '网络异常，请稍后重试')
    throw new CallFailure({ statusCode: status, data: reply, callId: change?.callId })
  }
  if (reply!.code === 1) return reply!
  if (code === -10) {
    hideLoading()
    // Nothing follows for which the florist would have to stay.
    if (asking) asking.isBooking = false
  }
  if (code === 2 || code === -10) return new Promise(() => undefined)
  if (isNews) toast(reply!.msg)
  throw new CallFailure(reply)
}

/** What the backend reads of a call itself. */
const marks = (change?: Change) => ({ callId: change?.callId, lookedAt: change && lookedAt })

/** The one way to the backend: adds the login, encodes, and turns the reply's code into a settled promise. */
export const client: Client = {
  get(url, params = {}, config = {}) {
    const change = named(url, params, config)
    return send(url + parse({ ...params, ...marks(change) }, url.includes('?')), {}, config, change)
  },
  post(url, data = {}, config = {}) {
    const change = named(url, data, config)
    return send(url, { method: 'POST', body: formBody({ ...data, ...marks(change) }) }, config, change)
  },
}
