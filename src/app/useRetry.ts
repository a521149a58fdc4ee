import { inject, onScopeDispose } from 'vue'
import { CallFailure } from '@/api/endpoint'
import { quietly } from './client'
import { listen } from './events'
import { pageKey } from './pageStack'

/** A single address that never answers must not make the others be asked without end. */
const shortest = 2000
const longest = 60_000

export const isUnanswered = (reason: unknown) => reason instanceof CallFailure && reason.code === undefined

/**
 * Loads again what has got no answer, while its page is on top: in two seconds, then in four and so on, and at once when
 * the line is back. What was refused is asked for again when the page next shows.
 */
export function useRetry(load: () => unknown) {
  const page = inject(pageKey, undefined)
  let isDue = false
  let lostAt = Infinity
  let wait = shortest
  let timer: ReturnType<typeof setTimeout> | undefined

  function again() {
    if (!isDue || page?.shown === false) return
    isDue = false
    asked()
    void quietly(load)
  }

  const online = () => lostAt < Infinity && again()
  listen('answered', () => performance.now() - lostAt > shortest && again())
  addEventListener('online', online)
  page?.hooks.show.add(again)
  onScopeDispose(() => {
    clearTimeout(timer)
    removeEventListener('online', online)
    page?.hooks.show.delete(again)
  })

  /** It is on its way once more: another call would push that answer aside. */
  function asked() {
    lostAt = Infinity
    clearTimeout(timer)
  }

  return {
    asked,
    answered() {
      isDue = false
      wait = shortest
    },
    failed(reason: unknown) {
      asked()
      isDue = true
      if (!isUnanswered(reason)) return
      lostAt = performance.now()
      timer = setTimeout(again, wait)
      wait = Math.min(2 * wait, longest)
    },
  }
}
