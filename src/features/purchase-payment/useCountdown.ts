import { onScopeDispose, ref } from 'vue'

/** The seconds left until a moment. Timers rest while another app is in front, the clock doesn't. */
export function useCountdown() {
  const left = ref(0)
  let end = 0
  const update = () => (left.value = Math.max(0, Math.ceil((end - Date.now()) / 1000)))
  const timer = setInterval(update, 1000)
  onScopeDispose(() => clearInterval(timer))

  function countFrom(seconds: number) {
    end = Date.now() + (seconds || 0) * 1000
    update()
  }

  return { left, countFrom }
}
