import { onScopeDispose } from 'vue'
import type { Reply } from '@/api/endpoint'
import { onHide, onUnload } from '@/app/usePage'
import { toast } from '@/platform/dialogs'

/** What the line took away when its page was left: whoever comes back goes on with it. */
const left = new Map<string, unknown>()

/** The draft that was left unsaved, once. */
export function takeLeft<Draft>(id: string): Draft | undefined {
  const draft = left.get(id) as Draft | undefined
  left.delete(id)
  return draft
}

/**
 * Keeps a draft: one save at a time, and the newest state always follows, on leaving too. `save` gives the reply whatever
 * its code, and nothing when the line was down.
 */
export function useDraft<Draft>(
  id: string,
  draft: () => Draft | undefined,
  save: (draft: Draft) => Promise<Reply | undefined>,
) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let running: Promise<Reply | undefined> | undefined
  let changed = false

  async function run() {
    let reply: Reply | undefined
    while (changed) {
      changed = false
      reply = await save(draft()!).catch(() => undefined)
    }
    running = undefined
    return reply
  }

  async function send() {
    clearTimeout(timer)
    changed = true
    return (running ??= run())
  }

  /** Settles once all that has been typed was sent: true when the backend has it. */
  const persist = async () => !!draft() && (await send())?.code === 1

  /** Typing saves once a pause. */
  function persistSoon() {
    clearTimeout(timer)
    timer = setTimeout(persist, 800)
  }

  onHide(persist)
  // Whoever puts the phone away may never come back to this page.
  const putAway = () => document.visibilityState === 'hidden' && void persist()
  document.addEventListener('visibilitychange', putAway)
  onScopeDispose(() => document.removeEventListener('visibilitychange', putAway))
  onUnload(async () => {
    const last = draft()
    if (!last || (await send())) return
    left.set(id, last)
    toast('网络异常，填写的内容还没有保存，再次打开时会继续')
  })

  return { persist, persistSoon }
}
