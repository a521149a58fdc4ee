import { onScopeDispose } from 'vue'
import type { Reply } from '@/api/endpoint'
import { onHide, onUnload } from '@/app/usePage'
import { toast } from '@/platform/dialogs'
import { changedParts, type OnboardingForm, takeParts } from '@/records/onboarding'

interface Draft {
  form: OnboardingForm
  currentStep: number
}

/** An application as the backend has it, as far as this phone knows, and as it stands here. */
interface Work {
  known: Draft
  typed: Draft
  /** Parts that were sent without an answer: the backend may have them, even if they are changed back. */
  unsure?: string[]
  saving?: Promise<boolean | undefined>
}

/** Those whose last save had no answer when their page was left: whoever comes back goes on with them. */
const left = new Map<string, Work>()

const copy = (draft: Draft): Draft => JSON.parse(JSON.stringify(draft))

/** What was changed here, beside the whole; nothing when the backend has it all. */
function newsOf({ known, typed, unsure = [] }: Work) {
  const changed = [...new Set([...changedParts(known.form, typed.form), ...unsure])]
  return changed.length || typed.currentStep !== known.currentStep ? { ...typed, changed } : undefined
}

/**
 * Keeps the draft of an application, in which others may write as well: one save at a time, with what was changed here, and
 * the newest state always follows, on leaving too. `save` gives the reply whatever its code, and nothing when the line was
 * down.
 */
export function useSelfSaving(
  id: string,
  now: () => Draft | undefined,
  save: (news: Draft & { changed: string[] }) => Promise<Reply | undefined>,
) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let work = left.get(id)

  /** The draft as the backend has it, with what was typed here before and had no answer. */
  async function open(ask: () => Promise<Draft>): Promise<Draft> {
    const mine = work && newsOf(work)
    const known = copy(await ask())
    // An older answer that comes after the form has opened doesn't count.
    if (now()) return known
    const typed = mine ? { ...mine, form: takeParts(known.form, mine.form, mine.changed) } : known
    work = Object.assign(work ?? {}, { known, typed, unsure: [] })
    return copy(typed)
  }

  async function saveAll(draft: Work): Promise<boolean | undefined> {
    for (;;) {
      const { typed } = draft
      const news = newsOf(draft)
      if (!news) return true
      const reply = await save(news).catch(() => undefined)
      if (!reply) draft.unsure = news.changed
      else if (reply.code === 1) {
        draft.known = { ...typed, form: takeParts(draft.known.form, typed.form, news.changed) }
        draft.unsure = []
      }
      if (draft.typed === typed) return reply && reply.code === 1
    }
  }

  /** True when the backend has all, false when it refuses it, nothing when the line was down. */
  async function send(): Promise<boolean | undefined> {
    clearTimeout(timer)
    const draft = work!
    draft.typed = copy(now()!)
    return (draft.saving ??= saveAll(draft).finally(() => (draft.saving = undefined)))
  }

  /** Settles once all that has been typed was sent: true when the backend has it. */
  const persist = async () => !!now() && (await send()) === true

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
    if (!now()) return
    left.set(id, work!)
    if ((await send()) !== undefined) left.delete(id)
    else toast('网络异常，填写的内容还没有保存，再次打开时会继续')
  })

  return { open, persist, persistSoon, unsaved: () => (work && newsOf(work)?.changed) ?? [] }
}
