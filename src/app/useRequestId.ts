import { callApi } from '@/api/call'
import { type Outcome, type CallConfig, CallFailure, type Endpoint, type Known } from '@/api/endpoint'
import { chooseAction, confirmed } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { keyOf, leave, left, leftKey, newRequestId } from './tries'

const ofShop = () => `${storage.get('shopId')}:`
const dropLeft = (name: string) =>
  storage.setJson(
    leftKey,
    left().filter((other) => other !== name),
  )

/** Tries whose answer may still come. */
const underWay = new Set<string>()

const said = ({ time, words }: Known) => `${time} 已经成功${words ? `：${words}` : ''}`

/** Calls a try off. A backend that can't answer that must not stop the next sale. */
async function callOff(requestId: string): Promise<Known | undefined> {
  try {
    return (await callApi.giveUp({ requestId })).known
  } catch (reason) {
    if (!(reason instanceof CallFailure) || (reason.code === undefined && reason.statusCode !== 404)) throw reason
  }
}

/** Asks about given-up tries, and tells the florist which of them had been done. The others never will be. */
async function askAboutLeft(question = '') {
  if (!storage.get('token')) return
  for (const requestId of left().filter((name) => name.startsWith(ofShop()) && !underWay.has(name))) {
    const known = await callOff(requestId)
    dropLeft(requestId)
    const told = known && { title: '上次提交', content: said(known) + question, singer: !question }
    if (told && !(await confirmed(told))) throw new CallFailure()
  }
}

/**
 * The cart was emptied, the form opened anew: what comes next is another try, also when it is the same. What became of the
 * one before is asked at once, and if the line is still down, before the next one goes out.
 */
export function beginAnew(what: string) {
  if (leave(keyOf(what))) void askAboutLeft()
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
 * cart, over a restart too: `useRequestId(api, cart)`.
 */
export function useRequestId<P extends { requestId?: string }, R>(endpoint: Endpoint<P, R>, cart?: { key: string }) {
  const what = () => cart?.key ?? endpoint.path
  const anew = () => beginAnew(what())
  if (!cart) anew()

  async function send<Config extends CallConfig = object>(
    params: Unnamed<P>,
    config?: Config,
  ): Promise<Outcome<R, Config>> {
    await askAboutLeft('。还要提交这次吗？')
    const key = keyOf(what())
    const requestId = storage.get(key) || ofShop() + newRequestId()
    storage.set(key, requestId)
    underWay.add(requestId)
    const reply = await endpoint({ ...params, requestId } as unknown as P, config).finally(() =>
      underWay.delete(requestId),
    )
    if (reply?.code !== 1) return reply

    const { known } = reply
    const ways = [that, another]
    const way = known ? ways[await chooseAction(ways, said(known))] : that
    if (!way) throw new CallFailure()
    // A late answer to a try that was left says nothing of the next one.
    if (storage.get(key) === requestId) storage.remove(key)
    dropLeft(requestId)
    return way === that ? reply : send(params, config)
  }

  return Object.assign(send, { anew })
}
