import { inject } from 'vue'
import { callApi } from '@/api/call'
import { type Outcome, type CallConfig, CallFailure, type Endpoint, type Known, type Reply } from '@/api/endpoint'
import { chooseAction, confirmed } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { type LivePage, onTopOf, pageKey } from './pageStack'
import { begin, end, isAwaited, keyOf, leave, left, markRead, nameAt, unread } from './tries'

/**
 * After so long an answer counts as lost: the florist can go on, and asking once more tells what became of it. One that came
 * even later would meet a page that has moved on.
 */
const patience = 15_000

/** Tries whose answer may still come: nothing is asked about them. */
const underWay = new Set<string>()

/** Tries that a booking asks about before it goes out: it tells of them itself, with its question. */
const askedFirst = new Set<string>()

/** Keeps names in one of these until all is answered. */
async function during<R>(busy: Set<string>, names: string[], call: () => Promise<R>): Promise<R> {
  for (const name of names) busy.add(name)
  try {
    return await call()
  } finally {
    for (const name of names) busy.delete(name)
  }
}

/**
 * Calls a try off, and gives what had been done by then. If nothing had, it never will be, and the try has ended. Whatever
 * else answers, such as a Wi-Fi's own sign-in page, must not stop the next sale: then nothing is known yet.
 */
async function callOff(name: string, loading = false): Promise<Known | undefined> {
  if (!name || underWay.has(name) || !storage.get('token')) return undefined
  try {
    const { known } = await callApi.giveUp({ requestId: name }, { loading, patience, isNews: () => loading })
    if (!known) end(name)
    return known
  } catch (reason) {
    if (!(reason instanceof CallFailure)) throw reason
    const { isFinal, statusCode = 0 } = reason
    const isOutOfReach = !statusCode || (statusCode >= 502 && statusCode <= 504)
    if (!isFinal && isOutOfReach) throw reason
    // A backend that can't call anything off has no more to say later. A cart that is still full goes on using the name.
    if (isFinal && left().includes(name)) end(name)
  }
}

const said = ({ time, words }: Known) => `${time} 已经成功${words ? `：${words}` : ''}`
const title = '上次提交'

/** Tells at once what became of tries that were left. What can't be told now, the next booking asks about. */
async function tellOfLeft() {
  for (const name of left()) {
    const known = await callOff(name)
    if (!known || askedFirst.has(name) || !left().includes(name)) continue
    await confirmed({ title, content: said(known), singer: true, givesWay: true })
    markRead(name)
  }
}

/** Before a booking goes out, the florist reads which earlier ones had been done, and decides whether this is another. */
async function askFirst(own: string, page?: LivePage) {
  for (const name of unread()) {
    if (name === own) continue
    // What is about to go out must not be changed meanwhile.
    const known = await callOff(name, true)
    if (!known || !unread().includes(name)) continue
    const goesOn = await onTopOf(page, () => confirmed({ title, content: `${said(known)}。还要提交这次吗？` }))
    markRead(name)
    if (!goesOn) throw new CallFailure()
  }
}

/** The cart was emptied, the form opened anew: what comes next is another try, also when it is the same. */
export function beginAnew(what: string) {
  if (leave(keyOf(what))) void tellOfLeft()
}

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
 * cart, over a restart too: `useRequestId(api, cart)`.
 */
export function useRequestId<P extends { requestId?: string }, R>(endpoint: Endpoint<P, R>, cart?: { key: string }) {
  const what = () => cart?.key ?? endpoint.path
  const page = inject(pageKey, undefined)
  /** What was added to a cart after a lost answer goes with it. */
  const that = `就是那次，${cart ? '清空清单' : '不再提交'}`
  /** Knows its try by itself: another form of its kind, opened over it, takes the name out of the storage. */
  let form = { name: '' }
  function anew() {
    form = { name: '' }
    beginAnew(what())
  }
  if (!cart) anew()

  async function send<Config extends CallConfig = object>(
    params: Unnamed<P>,
    config?: Config,
  ): Promise<Outcome<R, Config>> {
    const key = keyOf(what())
    const mine = form
    if (!cart) storage.set(key, mine.name)
    // Its own try may have been called off before a line went down, and would be refused.
    await callOff(nameAt(key), true)
    const own = nameAt(key)
    await during(askedFirst, unread(), () => askFirst(own, page))
    // Whoever has left meanwhile sends nothing, nor does a dialog opened anew, or a cart whose answer came after all.
    await onTopOf(page, () => undefined)
    if (mine !== form || nameAt(key) !== own) throw new CallFailure()

    const requestId = own || begin(key)
    mine.name = requestId
    // Another window may have called it off: whoever waits here must read that nothing was done.
    const isNews = (reply?: Reply) => isAwaited(requestId) || (mine === form && reply?.code === 0)
    // Nobody leaves the page before there is an answer.
    if (page) page.isBooking = true
    const reply = await during(underWay, [requestId], () =>
      endpoint(
        { ...params, requestId } as unknown as P,
        { loading: true, isNews, patience, ...config } as unknown as Config,
      ),
    ).finally(() => page && (page.isBooking = false))
    if (reply?.code !== 1) return reply
    // What a dialog opened anew holds is none of its business: the florist reads of it as of any try that was left.
    if (mine !== form) void tellOfLeft()
    // The same cart may have gone out from another page, too, which has had the answer.
    if (mine !== form || !isNews()) throw new CallFailure()

    const { known } = reply
    const ways = [that, another]
    const way = known ? ways[await onTopOf(page, () => chooseAction(ways, said(known)))] : that
    if (!way) throw new CallFailure()
    end(requestId)
    mine.name = ''
    return way === that ? reply : send(params, config)
  }

  return Object.assign(send, { anew })
}
