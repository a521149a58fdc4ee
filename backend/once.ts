import { day } from '../src/utils/date'
import { Answer, type Caller } from './on'
import { stored } from './shop'
import { now } from './time'

type Kept = { data?: unknown; fields?: Record<string, unknown> }

/** What was answered to calls with a name, by day and name. */
const answers = stored('answers', (): Record<string, Record<string, Kept>> => ({}))

/** For so many days a call that comes again is known. */
const keptFor = 30

const answerTo = ({ shop }: Pick<Caller, 'shop'>, requestId: string | undefined): Kept | undefined =>
  requestId ? Object.values(answers(shop)).find((names) => names[`#${requestId}`])?.[`#${requestId}`] : undefined

/** Whether a call comes again. */
export const isDone = (caller: Pick<Caller, 'shop'>, requestId?: string): boolean => !!answerTo(caller, requestId)

/**
 * Does what a call asks for the first time that it comes, and gives the same answer every other time, so that a second
 * try after a lost reply books nothing twice. Looks up, checks and changes all stand in `act`, which doesn't wait.
 *
 *   on(rechargeApi.add, ({ requestId, ...form }, caller) => once(caller, requestId, () => recharge(caller, form)))
 */
export function once<R>(caller: Pick<Caller, 'shop'>, requestId: string | undefined, act: () => R): R {
  if (!requestId) return act()
  const known = answerTo(caller, requestId)
  if (known) return (known.fields ? new Answer(known.fields) : known.data) as R

  const result = act()
  const days = answers(caller.shop)
  const today = day(now())
  if (!days[today]) {
    days[today] = {}
    for (const old of Object.keys(days).sort().slice(0, -keptFor)) delete days[old]
  }
  days[today][`#${requestId}`] = result instanceof Answer ? { fields: result.fields } : { data: result }
  return result
}

/** What the latest changes were answered, by their names. */
const latest = new Map<string, Promise<unknown>>()
const mostLatest = 1000

/**
 * Every change that the app asks for has a name of its own. One that comes again, because its answer got lost, is answered
 * the same and does nothing: an order that has been sent would refuse to be sent. What must be known over a restart, or
 * may have changed meanwhile, has a `requestId`.
 */
export function answerAgain<R>(name: string, act: () => Promise<R>): Promise<R> {
  const known = latest.get(name) as Promise<R> | undefined
  if (known) return known
  const answer = act()
  latest.set(name, answer)
  answer.catch(() => latest.delete(name))
  if (latest.size > mostLatest) latest.delete(latest.keys().next().value!)
  return answer
}
