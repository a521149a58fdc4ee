import { createApp, type Component } from 'vue'

let closeTop: (() => void) | undefined

/**
 * Lays a component over the whole app until it emits `answer`. Going back closes it without one. One at a time: a new
 * one closes the last.
 */
export function openOverlay<Answer>(
  component: Component,
  props: Record<string, unknown> = {},
): Promise<Answer | undefined> {
  closeOverlay()
  const place = document.createElement('div')
  document.querySelector('#frame')!.append(place)
  return new Promise((resolve) => {
    const answer = (value?: Answer) => {
      removeEventListener('popstate', closeOverlay)
      closeTop = undefined
      overlay.unmount()
      place.remove()
      resolve(value)
    }
    closeTop = () => answer()
    const overlay = createApp(component, { ...props, onAnswer: answer })
    overlay.mount(place)
    addEventListener('popstate', closeOverlay)
  })
}

/** True when there was one to close. */
export function closeOverlay(): boolean {
  const open = closeTop !== undefined
  closeTop?.()
  return open
}
