import {
  ActionSheet,
  closeDialog,
  closeNotify,
  closeToast,
  Popup,
  setDialogDefaultOptions,
  setToastDefaultOptions,
  showDialog,
  showNotify,
  showToast,
} from 'vant'
import { createApp, h, ref, watch } from 'vue'
import { coverTap } from './doubleTap'
import 'vant/es/action-sheet/style'
import 'vant/es/dialog/style'
import 'vant/es/notify/style'
import 'vant/es/toast/style'

/** Dialogs live inside the phone-wide frame, also on a wide screen. */
const frame = '#frame'
setToastDefaultOptions({ teleport: frame })
setDialogDefaultOptions({ teleport: frame })

/**
 * The kit draws all that opens over a page with this one, from a question to a large picture. One that closes slides its
 * other rows under the thumb, and then uncovers the buttons of the page. Toasts hold nothing.
 */
const { setup } = Popup
Popup.setup = (props, context) => {
  watch(() => props.show && props.lockScroll, coverTap, { immediate: props.show })
  return setup!(props, context)
}

/** Whether the toast on screen is the loading mask; a text stays for its time, whatever ends meanwhile. */
let masked = false

/** Shows a text for a moment. It replaces an open mask. */
export function toast(text: string, duration = 0) {
  if (!text) return hideLoading()
  masked = false
  showToast({ message: text, duration: duration || 2000, wordBreak: 'break-all' })
}

/** The same with a tick, for something that has been done. */
export function toastDone(text = '') {
  masked = false
  showToast({ type: 'success', message: text, duration: 1500 })
}

/** Blocks touches until `hideLoading`. */
export function showLoading(title = '') {
  masked = true
  showToast({ type: 'loading', message: title, duration: 0, forbidClick: true, overlay: false })
}

export function hideLoading() {
  if (masked) closeToast()
}

export interface ConfirmOptions {
  title?: string
  content?: string
  okText?: string
  cancelText?: string
  /** One button only. */
  singer?: boolean
  /** Isn't asked at all while another question is open. */
  givesWay?: boolean
}

/** Questions wait for each other; the first one is on screen. */
let asked: (() => void)[] = []

/** Asks before a binding step. The mask does not answer for the user, and another page ends it without an answer. */
export function confirmModal(options: ConfirmOptions = {}, confirm?: () => void, cancel?: () => void) {
  if (options.givesWay && asked.length) return
  const answer = (follow?: () => void) => () => {
    asked.shift()
    asked[0]?.()
    follow?.()
  }
  const ask = () => {
    void showDialog({
      title: options.title ?? '提示',
      message: options.content ?? '确认操作？',
      confirmButtonText: options.okText ?? '确认',
      cancelButtonText: options.cancelText ?? '取消',
      showCancelButton: !options.singer,
      confirmButtonColor: '#38ADFF',
      cancelButtonColor: '#999999',
      closeOnPopstate: false,
    }).then(answer(confirm), answer(cancel))
  }
  if (asked.push(ask) === 1) ask()
}

/** The same as a question: true when the user confirmed. */
export const confirmed = (question: string | ConfirmOptions): Promise<boolean> =>
  new Promise((answer) =>
    confirmModal(
      typeof question === 'string' ? { content: question } : question,
      () => answer(true),
      () => answer(false),
    ),
  )

/** Shows a text at the top for a while: true when it was tapped. */
export const askTap = (text: string): Promise<boolean> =>
  new Promise((answer) => {
    const onClick = () => {
      answer(true)
      closeNotify()
    }
    showNotify({
      message: text,
      type: 'primary',
      teleport: frame,
      duration: 8000,
      onClick,
      onClose: () => answer(false),
    })
  })

let closeActions = () => {}

/** Actions that can't be taken now are shown, but can't be chosen. */
export type Action = string | { name: string; disabled?: boolean; color?: string }

/** Offers names in a sheet from the bottom edge: the position of the chosen one, -1 when the sheet was closed. */
export const chooseAction = (actions: Action[], title?: string): Promise<number> =>
  new Promise((answer) => {
    closeActions()
    const show = ref(true)
    const settle = (position: number) => {
      show.value = false
      answer(position)
    }
    closeActions = () => settle(-1)
    const sheet = createApp(() =>
      h(ActionSheet, {
        show: show.value,
        teleport: frame,
        transitionAppear: true,
        title,
        actions: actions.map((action) => (typeof action === 'string' ? { name: action } : action)),
        cancelText: '取消',
        onSelect: (_action: unknown, position: number) => settle(position),
        'onUpdate:show': closeActions,
        onClosed: () => sheet.unmount(),
      }),
    )
    sheet.mount(document.createElement('div'))
  })

/** True when something was asked, which now gets no answer. */
export function closeDialogs(): boolean {
  const wasAsked = asked.length > 0
  closeActions()
  asked = []
  closeDialog()
  hideLoading()
  return wasAsked
}
