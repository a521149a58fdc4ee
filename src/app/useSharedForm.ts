import { inject } from 'vue'
import { callApi } from '@/api/call'
import { CallFailure, type Reply } from '@/api/endpoint'
import { showLoading, toast } from '@/platform/dialogs'
import { changedIn, merged, type Shape } from '@/utils/changedFields'
import { asLookedAt, maskOn, quietly } from './client'
import { pageKey, topPage } from './pageStack'
import { useRecord } from './useRecord'

/** So long a form looks again that colleagues have overtaken: after that it is sent even so. */
const patience = 5000

/**
 * Whether a save whose answer got lost has been done. What colleagues have saved after it stands, so nothing else is saved
 * while that can't be told.
 */
async function hasArrived(name: string): Promise<boolean> {
  try {
    return !!(await callApi.getDone({ name }, { loading: true, isNews: (reply?: Reply) => !reply })).data.isDone
  } catch (reason) {
    // A backend that knows no such question never tells.
    if ((reason as CallFailure).isFinal) return false
    throw reason
  }
}

/**
 * A record as a form, which may be open on a colleague's phone, too. Loaded again, as by `keepFresh`, it takes over what
 * was saved there, but for what has been changed on this phone. `save` looks once more before it sends, so nobody takes
 * back what somebody else has done meanwhile. `shape` says which parts of the record hang together.
 */
export function useSharedForm<Answer, Form extends object = Answer & object>(
  ask: () => Promise<Reply<Answer>>,
  read = (answer: Answer) => answer as unknown as Form,
  shape?: Shape,
) {
  type Send<R> = (form: Form, known: Form[]) => Promise<R>

  /** The form as it was loaded, and as each try has sent it that may have got no answer. */
  let earlier: Form[] = []
  /** The name of the last try, as long as nobody knows whether it has arrived. */
  let lost: string | undefined
  /** A new record is filled in by its page and never loaded. */
  let isNew = true
  /** How many rows a dialog has opened: what is asked and sent for one says nothing of the next. */
  let opened = 0
  const copyOf = (form: Form): Form => JSON.parse(JSON.stringify(form))

  /** What has been changed here counts from a try that arrived. */
  async function settle() {
    const name = lost
    if (!name || !(await hasArrived(name)) || name !== lost) return
    earlier = earlier.slice(-1)
    lost = undefined
  }

  let asked = 0
  let taken = 0
  async function look() {
    const mine = ++asked
    const [reply] = await Promise.all([ask(), settle()])
    return { ...reply, data: { mine, answer: reply.data } }
  }
  const { record, failed, load } = useRecord(look, take)

  function take({ mine, answer }: { mine: number; answer: Answer }): Form {
    // An older answer has nothing new to say.
    if (mine < taken) return record.value!
    taken = mine
    const fresh = read(answer)
    const [loaded, ...tries] = earlier
    const form = record.value && loaded ? merged(earlier, record.value, fresh, shape) : fresh
    // The form may hold rows of the same answer, and changes its own.
    earlier = [fresh, ...tries.map((one) => merged([loaded!], one, fresh, shape))].map(copyOf)
    isNew = false
    return form
  }

  /** Shows another record, as a dialog does that opens for the next row; or a new one, which has no `id` yet. */
  function begin(form: Form, id?: unknown) {
    opened++
    taken = ++asked
    isNew = !id
    lost = undefined
    earlier = [copyOf(form)]
    record.value = form
  }

  /** Shows what the backend holds, in place of what was typed here before, which goes at once. */
  function reload() {
    lost = undefined
    earlier = earlier.slice(0, 1)
    record.value = earlier[0] && copyOf(earlier[0])
    return load()
  }

  const page = inject(pageKey, undefined)
  const isLeft = () => !!page && topPage.value !== page

  /** The look belongs to the change: whoever has gone on meanwhile hears that nothing was saved. */
  function sayLost(reason: CallFailure): never {
    if (isLeft()) toast(reason.msg || '网络异常，请稍后重试')
    throw reason
  }

  const isChanged = () => !!record.value && changedIn(record.value, earlier).length > 0

  /** Tells what is wrong with the form, and then nothing is sent. */
  function check(wrong?: (form: Form) => string | undefined) {
    const fault = wrong?.(record.value!)
    if (!fault) return
    toast(fault)
    throw new CallFailure({ code: 0, msg: fault })
  }

  /**
   * Sends the form with what colleagues have saved since it was loaded; a new one as it is. `wrong` says what keeps it
   * from being saved: before that look, and after it. `send` also gets what the backend may hold, for `changedFields`.
   *
   *   await save((form) => shopApi.modify(form, { loading: true }), ({ name }) => (name ? '' : '请填写名称'))
   */
  async function save<R>(send: Send<R>, wrong?: (form: Form) => string | undefined): Promise<R> {
    check(wrong)
    const mine = opened
    const begun = performance.now()
    for (;;) {
      const isPatient = performance.now() - begun < patience
      let lookedAt: number | undefined
      if (!isNew) {
        // On another page nobody waits under a mask for this one.
        const reply = await (isLeft() ? quietly(look) : look().finally(showLoading())).catch(sayLost)
        if (mine !== opened) throw new CallFailure()
        record.value = take(reply.data)
        check(wrong)
        if (isPatient) lookedAt = reply.lookedAt
      }
      try {
        return await attempt(send, lookedAt)
      } catch (reason) {
        if (!(reason as CallFailure).isOutdated) throw reason
      }
    }
  }

  /**
   * Sends the form to a backend that is told which fields have changed (`changedFields`), and leaves the others as it holds
   * them. Nobody has to look first.
   */
  async function update<R>(send: Send<R>): Promise<R> {
    await settle()
    return attempt(send)
  }

  async function attempt<R>(send: Send<R>, lookedAt?: number): Promise<R> {
    const mine = opened
    const known = [...earlier]
    lost = undefined
    earlier.push(copyOf(record.value!))
    try {
      const act = () => asLookedAt(lookedAt, () => send(record.value!, known))
      const reply = await (isLeft() ? quietly(act).finally(maskOn(page)) : act())
      if (mine === opened) earlier = earlier.slice(-1)
      return reply
    } catch (reason) {
      const { code, isOutdated, callId } = reason as CallFailure
      // What was refused has changed nothing; what got lost may have.
      if (mine === opened && (isOutdated || code !== undefined)) earlier.pop()
      else if (mine === opened) lost = callId
      throw reason
    }
  }

  return {
    record,
    failed,
    load,
    reload,
    begin,
    /** The record as it was loaded or saved last. */
    loaded: () => earlier[0]!,
    isChanged,
    save,
    update,
  }
}
