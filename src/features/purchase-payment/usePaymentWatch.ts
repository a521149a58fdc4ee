import { onScopeDispose, ref } from 'vue'
import { emit } from '@/app/events'
import { onHide, onShow } from '@/app/usePage'
import type { sceneOf } from './payScenes'

type Outcome = 'paid' | 'pending' | 'error'

/** Asks every two seconds, while the page shows, whether the money has come. One question at a time. */
export function usePaymentWatch(scene: ReturnType<typeof sceneOf>, onPaid: () => void) {
  const outcome = ref<Outcome>()
  /** The last answer, for what else it tells. */
  const data = ref<Record<string, any>>({})
  let asked: Promise<Outcome> | undefined
  let timer: ReturnType<typeof setInterval> | undefined

  async function ask(): Promise<Outcome> {
    const reply = await scene.ask()
    if (outcome.value === 'paid') return 'paid'
    if (reply?.code !== 1 || !reply.data) return (outcome.value = 'error')
    data.value = reply.data
    if (!scene.isPaid(reply.data)) return (outcome.value = 'pending')
    outcome.value = 'paid'
    stop()
    // The money has passed no request of the app's: lists below would not notice.
    emit('called', scene.event)
    onPaid()
    return 'paid'
  }

  const check = (): Promise<Outcome> => (asked ??= ask().finally(() => (asked = undefined)))

  const stop = () => clearInterval(timer)

  function start() {
    stop()
    if (!scene.known || outcome.value === 'paid') return
    void check()
    timer = setInterval(check, 2000)
  }

  // The bank's app in front hides the phone's window, not the page.
  const followWindow = () => (document.hidden ? stop() : start())
  onShow(() => {
    start()
    document.addEventListener('visibilitychange', followWindow)
  })
  function rest() {
    stop()
    document.removeEventListener('visibilitychange', followWindow)
  }
  onHide(rest)
  onScopeDispose(rest)

  return { outcome, data, check }
}
