import { ref } from 'vue'
import { onUnload } from '@/app/usePage'

const wait = 120_000

/** The wait between two codes by SMS: the seconds left, undefined while one may be asked for. */
export function useCodeWait() {
  const left = ref<number>()
  let timer: ReturnType<typeof setInterval> | undefined

  function start() {
    // By the clock: a phone that sleeps meanwhile counts no seconds.
    const end = Date.now() + wait
    clearInterval(timer)
    left.value = wait / 1000
    timer = setInterval(() => {
      const seconds = Math.round((end - Date.now()) / 1000)
      left.value = seconds < 0 ? undefined : seconds
      if (seconds < 0) clearInterval(timer)
    }, 1000)
  }

  onUnload(() => clearInterval(timer))
  return { left, start }
}
