import { type Ref, ref } from 'vue'
import { CallFailure } from '@/api/endpoint'
import { isQuiet } from './client'
import { useRetry } from './useRetry'

/** What became of loading: still under way or done, no answer (true), or a refusal in its own words. */
export type Failed = boolean | string

export function failureOf(reason: unknown): Failed {
  const { code, msg } = reason as CallFailure
  // A success that has brought nothing says "操作成功".
  return (code !== 1 && msg) || true
}

/**
 * The record of a page. `load` asks for it again: the last answer counts, and a refusal, which has been shown, leaves the
 * record as it was. What got no answer is asked for again by itself, by `again` where more belongs to it. `read` makes of
 * the answer what the page shows.
 */
export function useRecord<Answer, Shown = Answer>(
  ask: () => Promise<{ data: Answer }>,
  read = (answer: Answer) => answer as unknown as Shown,
  again?: () => unknown,
) {
  const record = ref() as Ref<Shown | undefined>
  const failed = ref<Failed>(false)
  const loading = ref(false)
  const retry = useRetry(again ?? load)
  let round = 0

  async function load() {
    const mine = ++round
    retry.asked()
    loading.value = true
    // Nobody sees a failure come and go while it is asked for again by itself.
    if (!isQuiet()) failed.value = false
    try {
      const { data } = await ask()
      if (mine !== round) return
      record.value = read(data)
      failed.value = false
      retry.answered()
    } catch (reason) {
      if (mine === round) {
        failed.value = failureOf(reason)
        retry.failed(reason)
      }
      if (!(reason instanceof CallFailure)) throw reason
    } finally {
      if (mine === round) loading.value = false
    }
  }

  /** Asks for something else, such as other days: what is shown is none of it and goes at once. */
  function restart() {
    record.value = undefined
    return load()
  }

  return { record, failed, loading, load, restart }
}
