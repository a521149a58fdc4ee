import type { Action, ConfirmOptions } from './dialogBoxes'

export type { ConfirmOptions }

/** The code that draws dialogs loads after the first page; until then, calls wait in their order. */
let boxes: Promise<typeof import('./dialogBoxes')> | undefined
export const readDialogs = () => (boxes ??= import('./dialogBoxes'))

/** Shows a text for a moment. It replaces an open mask. */
export const toast = (text: string, duration?: number) => void readDialogs().then((box) => box.toast(text, duration))
export const $msg = toast

/** The same with a tick, for something that has been done. */
export const toastDone = (text?: string) => void readDialogs().then((box) => box.toastDone(text))

let masks = 0

/**
 * Blocks touches until `hideLoading`, or until what it gives back is called: that leaves alone a mask which has been shown
 * since, such as the next page's.
 */
export function showLoading(title?: string) {
  const mine = ++masks
  void readDialogs().then((box) => box.showLoading(title))
  return () => {
    if (mine === masks) hideLoading()
  }
}
export const hideLoading = () => void boxes?.then((box) => box.hideLoading())

/** Asks before a binding step. The mask does not answer for the user. */
export const confirmModal = (options?: ConfirmOptions, confirm?: () => void, cancel?: () => void) =>
  void readDialogs().then((box) => box.confirmModal(options, confirm, cancel))

/** The same as a question: true when the user confirmed. */
export const confirmed = async (question: string | ConfirmOptions) => (await readDialogs()).confirmed(question)

/** Offers names in a sheet from the bottom edge: the position of the chosen one, -1 when the sheet was closed. */
export const chooseAction = async (actions: Action[], title?: string) =>
  (await readDialogs()).chooseAction(actions, title)

/** Shows a text at the top for a while: true when it was tapped. */
export const askTap = async (text: string) => (await readDialogs()).askTap(text)

export const closeDialogs = async () => (await boxes)?.closeDialogs()
