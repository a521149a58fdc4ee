import { inject } from 'vue'
import { callApi } from '@/api/call'
import { type Outcome, type CallConfig, CallFailure, type Endpoint, type Known } from '@/api/endpoint'
import { chooseAction, closeDialogs, confirmed, hideLoading } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { newRequestId } from '@/utils/requestId'
import { emit } from './events'
import { type LivePage, onTopOf, pageKey, topPage } from './pageStack'
import { keyOf, leave, left, nameAt, settle, tryKeys } from './tries'

const ofShop = () => `${storage.get('shopId')}:`

/** Tries whose answer may still come. */
const underWay = new Set<string>()

/** So long the florist waits for an answer before they may go on without it. */
const patience = 10_000

/** Of these tries the florist knows whether they were done. What still comes of them is no news. */
const outcomes = new Map<string, boolean>()

/** Keeps the florist on the page until there is an answer, under the loading mask. */
async function booked<R>(page: LivePage | undefined, requestId: string, send: () => Promise<R>): Promise<R> {
  let isOver = false
  function letGo() {
    // An answer that comes later frees nobody from what has been begun since.
    if (isOver) return
    isOver = true
    underWay.delete(requestId)
    if (page) page.isBooking = false
  }
  underWay.add(requestId)
  if (page) page.isBooking = true
  const enough = setTimeout(() => {
    letGo()
    void onTopOf(page, hideLoading)
    emit('waited', true)
  }, patience)
  try {
    return await send()
  } finally {
    clearTimeout(enough)
    if (isOver) emit('waited', false)
    letGo()
  }
}

const said = ({ time, words }: Known) => `${time} 已经成功${words ? `：${words}` : ''}`

/** No answer, or one that says that the backend is out of reach. */
const isCut = ({ statusCode = 0 }: CallFailure) => !statusCode || (statusCode >= 502 && statusCode <= 504)

/**
 * Calls a try off: what had been done, or false when nothing has and never will be. Whatever else answers, such as a
 * Wi-Fi's own sign-in page, must not stop the next sale: then nothing is known yet.
 */
async function callOff(requestId: string, loading: boolean): Promise<Known | false | undefined> {
  try {
    return (await callApi.giveUp({ requestId }, { loading })).known ?? false
  } catch (reason) {
    if (!(reason instanceof CallFailure)) throw reason
    // A backend that can't call anything off has no more to say. A cart of its own goes on using the name.
    if (reason.code !== undefined || reason.statusCode === 404) return left().includes(requestId) ? false : undefined
    if (isCut(reason)) throw reason
  }
}

/** What a sale asks about before it goes out: nobody is told of it twice. */
const beforeSale = new Set<string>()

/**
 * Asks what became of tries without an answer, and tells the florist which of them had been done. One that can't be told,
 * or whose message nobody has answered, is asked about again.
 */
async function askAbout(names: string[], question = '', own = '', page?: LivePage) {
  if (!storage.get('token')) return
  for (const requestId of names) {
    if (!requestId.startsWith(ofShop()) || underWay.has(requestId)) continue
    // What is about to go out must not be changed meanwhile.
    const known = await callOff(requestId, !!question)
    const isTold = outcomes.has(requestId) || (!question && beforeSale.has(requestId))
    if (known === false) {
      settle(requestId, false)
      outcomes.set(requestId, false)
    } else if (known && requestId !== own && !isTold) {
      const content = said(known) + question
      const told = { title: '上次提交', content, singer: !question, givesWay: !question }
      const goesOn = await onTopOf(page, () => confirmed(told))
      // A cart that is still full is emptied by its own answer, however late.
      if (left().includes(requestId)) outcomes.set(requestId, true)
      settle(requestId, true)
      if (!goesOn) throw new CallFailure()
    }
  }
}

/**
 * The cart was emptied, the form opened anew: what comes next is another try, also when it is the same. What became of the
 * one before is asked at once, and if the line is still down, before the next one goes out.
 */
export function beginAnew(what: string) {
  // A list can be tried in two ways, such as "list" and "list draft".
  const keys = [keyOf(what), ...tryKeys().filter((key) => key.startsWith(`${keyOf(what)} `))]
  if (keys.map(leave).some(Boolean)) void askAbout(left())
}

const that = '就是那次，不再提交'
const another = '另外提交这次'

/** A record of one shape or several, to which the name is added here. */
type Unnamed<P> = P extends unknown ? Omit<P, 'requestId'> : never

/**
 * The endpoint, for what adds something: a payment, a sale, a record. A try has a name, which stays until an answer has
 * come, whatever is changed meanwhile. Had the first one arrived after all, the same again gets its answer; for anything
 * else the florist reads what has been done, and decides. Without a decision the page stays as after a lost reply.
 *
 *   const recharge = useRequestId(rechargeApi.add)
 *   await recharge({ amount }, { loading: true })
 *
 * A try ends with its form; a dialog that opens again says so by `recharge.anew()`. One with a cart lasts as long as the
 * cart, over a restart too: `useRequestId(api, cart)`. `shown` gives what the page shows of it, such as the amount: an
 * answer for which the florist hasn't waited changes nothing of what they have begun since, and is told.
 */
export function useRequestId<P extends { requestId?: string }, R>(endpoint: Endpoint<P, R>, cart?: { key: string }) {
  const what = () => cart?.key ?? endpoint.path
  const page = inject(pageKey, undefined)
  let forms = 0
  /** This form's own try. Another form of its kind, opened over it, takes the name out of the storage. */
  let last = ''
  function anew() {
    forms++
    last = ''
    beginAnew(what())
  }
  if (!cart) anew()

  async function send<Config extends CallConfig = object>(
    params: Unnamed<P>,
    config?: Config,
    shown: () => unknown = () => undefined,
  ): Promise<Outcome<R, Config>> {
    const key = keyOf(what())
    const mine = forms
    const open = () => (cart ? nameAt(key) : outcomes.get(last) === false ? '' : last)
    // Its own name, too: called off before a line went down, it would be refused.
    const own = open()
    // What that other form has told of it counts there.
    if (!cart) outcomes.delete(own)
    const names = [...left(), ...tryKeys().map(storage.get)]
    for (const name of names) beforeSale.add(name)
    await askAbout(names, '。还要提交这次吗？', own, page).finally(() => {
      for (const name of names) beforeSale.delete(name)
    })
    // Whoever has left meanwhile sends nothing.
    await onTopOf(page, () => undefined)
    // Its own answer came after all, while this was asked.
    if (outcomes.get(own)) throw new CallFailure()
    const requestId = open() || ofShop() + newRequestId()
    last = requestId
    if (nameAt(key) !== requestId) {
      leave(key)
      storage.set(key, requestId)
    }
    const isNews = () => !outcomes.has(requestId)
    const [seen, begun] = [shown(), performance.now()]
    const reply = await booked(page, requestId, () =>
      endpoint({ ...params, requestId } as unknown as P, { loading: true, isNews, ...config } as unknown as Config),
    )
    if (reply?.code !== 1) return reply
    if (outcomes.get(requestId)) throw new CallFailure()

    const isOurs = nameAt(key) === requestId
    const isLate = performance.now() - begun > patience
    // A page under another one shows what is chosen there for the next sale, too: only what was sent leaves that cart.
    const isCovered = !!cart && topPage.value !== page
    if (mine !== forms || (isLate && (!isOurs || (shown() !== seen && !isCovered)))) {
      // What the florist has begun since is none of its business. They read of it as of any try that was left.
      void askAbout(isOurs ? [requestId] : left())
      throw new CallFailure()
    }

    const { known } = reply
    const ways = [that, another]
    const way = known ? ways[await onTopOf(page, () => chooseAction(ways, said(known)))] : that
    if (!way) throw new CallFailure()
    // A late answer to a try that was left says nothing of the next one.
    if (nameAt(key) === requestId) storage.remove(key)
    if (last === requestId) last = ''
    settle(requestId, false)
    outcomes.set(requestId, true)
    // Whether to try it once more is no question now, and whoever was asked can go on.
    if (isLate) void onTopOf(page, async () => (await closeDialogs()) && emit('waited', true))
    return way === that ? reply : send(params, config, shown)
  }

  return Object.assign(send, { anew })
}
