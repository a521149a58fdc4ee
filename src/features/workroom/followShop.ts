import { onScopeDispose } from 'vue'
import { onHide, onShow } from '@/app/usePage'
import { useLoginStore } from '@/stores/login'

/** The workroom's phone lies there all day while others sell, cancel and send: what it shows is loaded again by itself. */
export function followShop(load: () => unknown) {
  const login = useLoginStore()
  let timer: ReturnType<typeof setInterval> | undefined
  const look = () => !document.hidden && login.isSignedIn && void load()

  onShow(() => {
    // The first time the page loads anyhow.
    if (timer) look()
    timer = setInterval(look, 15_000)
    document.addEventListener('visibilitychange', look)
  })
  function rest() {
    clearInterval(timer)
    document.removeEventListener('visibilitychange', look)
  }
  onHide(rest)
  onScopeDispose(rest)
}
