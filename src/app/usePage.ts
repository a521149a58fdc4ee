import { computed, inject, onMounted, onScopeDispose, watch } from 'vue'
import { useLoginStore } from '@/stores/login'
import { chooseAction, confirmed, toast } from '@/platform/dialogs'
import type * as Payment from '@/platform/payment'
import { parse } from '@/utils/query'
import { lastChangeAt } from './client'
import {
  backBy,
  type LivePage,
  onTopOf,
  type PageEvent,
  pageKey,
  pageStack,
  replacePage,
  takeTabQuery,
  topPage,
} from './pageStack'
import { isMeant, pageTo } from './pageTo'
import { isLogin, loginByToken } from './session'
import { isUnanswered, useRetry } from './useRetry'

export { pageKey }

function livePage(): LivePage {
  const page = inject(pageKey)
  if (!page) throw new Error('not inside a page')
  return page
}

/** Follows an event of the page for as long as the component lives. */
function follow(event: PageEvent, handler: (...args: any[]) => unknown) {
  const handlers = livePage().hooks[event]
  handlers.add(handler)
  onScopeDispose(() => handlers.delete(handler))
}

/** Each time the page comes to the top, the first time included. */
export function onShow(handler: () => unknown) {
  follow('show', handler)
  // A component that mounts while the page shows has missed the event.
  if (livePage().shown) onMounted(handler)
}
export const onHide = (handler: () => unknown) => follow('hide', handler)
/** Once, when the page closes. */
export const onUnload = (handler: () => unknown) => follow('unload', handler)
/** The indicator ends when the handler's promise settles, whatever the outcome. */
export const onPullDownRefresh = (handler: () => unknown) => follow('pullDownRefresh', handler)
export const onReachBottom = (handler: () => unknown) => follow('reachBottom', handler)
export const onPageScroll = (handler: (top: number) => unknown) => follow('scroll', handler)

/** Whether the page that a component stands in shows nothing because nobody is signed in. */
export function useGuestState() {
  const page = inject(pageKey, undefined)
  const login = useLoginStore()
  return computed(() => !!page?.needsLogin && !login.isSignedIn && !isLogin())
}

/** Whether the page shows nothing yet because a stored login is still being taken up. */
export function useSigningIn() {
  const page = inject(pageKey, undefined)
  const login = useLoginStore()
  return computed(() => !!page?.needsLogin && !login.isSignedIn && isLogin())
}

/** The page, for functions that ask or lead on for it. */
export type Page = ReturnType<typeof usePage>

/** The page that a component stands in. */
export function usePage<Option extends Record<string, any> = Record<string, any>>() {
  const page = livePage()

  /** Settles when the page is on top: now, or once what covers it has closed. Never after it has closed itself. */
  const untilOnTop = () =>
    new Promise<void>((resolve) => {
      if (topPage.value === page) return resolve()
      function again() {
        page.hooks.show.delete(again)
        resolve()
      }
      page.hooks.show.add(again)
    })

  return {
    /** The page's options; every value is a text. */
    option: page.option as Option,
    path: page.row.path,

    /** Lets other pages read and set these: refs (as plain fields), reactive records, functions. */
    share: (fields: Record<string, any>) => void Object.assign(page.fields, fields),

    /** The shared fields of the page below, for handing a result back. */
    below: <Fields = Record<string, any>>(): Fields | undefined =>
      pageStack.value[pageStack.value.indexOf(page) - 1]?.fields as Fields | undefined,

    /** Hands what was chosen here to the page that asked for it with `pick`, and closes this one. */
    async give(chosen: unknown) {
      if (!(await isMeant()) || page.fields.given || topPage.value !== page) return
      page.fields.given = chosen
      await backBy(1)
    },

    setTitle: (title: string) => void (page.title = title),

    /** Ask before an answer does anything else: the user may have left the page meanwhile. */
    isOnTop: () => topPage.value === page,

    /** Tells of a success. Whoever has gone on also reads whose it was: they may be waiting for the next one. */
    tell: (done: string, whose: string) => toast(topPage.value === page ? done : `${whose} ${done}`),

    /**
     * What comes after an answer: a question, a sheet, a payment, a way on. Once the user has left the page none of them
     * opens, and none settles, for a "no" would count as theirs.
     */
    ask: (question: Parameters<typeof confirmed>[0]) => onTopOf(page, () => confirmed(question)),
    choose: (...sheet: Parameters<typeof chooseAction>) => onTopOf(page, () => chooseAction(...sheet)),
    pay: (...payment: Parameters<typeof Payment.pay>) =>
      onTopOf(page, async () => (await import('@/platform/payment')).pay(...payment)),
    open: (target: Parameters<typeof pageTo>[0]) => onTopOf(page, () => pageTo(target)),

    /**
     * After a success: opens the next page in place of this one. A user who has left this page reads `done` instead; a
     * page that was only covered leads on when it shows again.
     */
    async leadOn(url: string, query: Record<string, unknown> = {}, done = '操作成功') {
      if (topPage.value !== page) toast(done)
      await untilOnTop()
      await replacePage(url + parse(query, url.includes('?')))
      const next = topPage.value
      if (!next || next === page) return
      // A tap that was meant for the page before doesn't close it, and whoever closes it at once reads `done`, too, unless
      // more has been done there, such as paying or cancelling.
      next.isBooking = true
      setTimeout(() => (next.isBooking = false), 600)
      const opened = performance.now()
      const isNews = () => performance.now() - opened < 2000 && lastChangeAt() < opened
      next.hooks.unload.add(() => isNews() && done && toast(done))
    },

    /**
     * Goes back once the user has read the toast, unless they have left by themselves; a page that was only covered, when
     * it shows again. Without a page below, as after a reload, it leads to `list`.
     */
    async closeIn(milliseconds: number, list = '') {
      await new Promise((resolve) => setTimeout(resolve, milliseconds))
      await untilOnTop()
      await (list && pageStack.value.length < 2 ? replacePage(list) : backBy(1))
    },

    /** The query that `pageTo` has left for this tab; the second call gets nothing. */
    takeTabQuery: () => takeTabQuery(page.row.path),

    /**
     * Runs the page's own start once, as soon as somebody is signed in; again after the next login when this one
     * ended before the start was done, and once the line is back when it was down.
     */
    init(start: () => unknown) {
      const login = useLoginStore()
      page.needsLogin = true
      let started = false
      let done = false
      const retry = useRetry(run)

      async function run() {
        started = true
        try {
          await start()
          done = true
        } catch (reason) {
          if (isUnanswered(reason)) retry.failed(reason)
          throw reason
        }
      }

      watch(
        () => login.isSignedIn,
        (signedIn) => {
          if (!signedIn) started = done
          else if (!started) void run()
        },
        { immediate: true },
      )
      follow('show', loginByToken)
    },
  }
}
