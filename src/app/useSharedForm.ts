import { CallFailure, type Reply } from '@/api/endpoint'
import { hideLoading, showLoading, toast } from '@/platform/dialogs'
import { merged, type Shape } from '@/utils/changedFields'
import { useRecord } from './useRecord'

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
  /** The form as it was loaded, and as each try has sent it that may have got no answer. */
  let earlier: Form[] = []
  const copyOf = (form: Form): Form => JSON.parse(JSON.stringify(form))

  const { record, failed, load } = useRecord(ask, take)

  function take(answer: Answer): Form {
    const fresh = read(answer)
    const form = record.value && earlier.length ? merged(earlier, record.value, fresh, shape) : fresh
    earlier = [copyOf(fresh), ...earlier.slice(1)]
    return form
  }

  /** Shows what the backend holds, in place of what was typed here before. */
  function reload() {
    earlier = record.value ? [copyOf(record.value)] : []
    return load()
  }

  /** Tells what is wrong with the form, and then nothing is sent. */
  function check(wrong?: (form: Form) => string | undefined) {
    const fault = wrong?.(record.value!)
    if (!fault) return
    toast(fault)
    throw new CallFailure({ code: 0, msg: fault })
  }

  /**
   * Sends the form with what colleagues have saved since it was loaded. `wrong` says what keeps it from being saved:
   * before that look, and after it.
   *
   *   await save((form) => shopApi.modify(form, { loading: true }), ({ name }) => (name ? '' : '请填写名称'))
   */
  async function save<R>(send: (form: Form) => Promise<R>, wrong?: (form: Form) => string | undefined): Promise<R> {
    check(wrong)
    showLoading()
    const { data } = await ask().finally(hideLoading)
    record.value = take(data)
    check(wrong)
    const sent = copyOf(record.value)
    earlier.push(sent)
    try {
      const reply = await send(record.value)
      earlier = [sent]
      return reply
    } catch (reason) {
      // What was refused has changed nothing; what got lost may have.
      if (reason instanceof CallFailure && reason.code !== undefined) earlier = earlier.filter((one) => one !== sent)
      throw reason
    }
  }

  return { record, failed, load, reload, save }
}
