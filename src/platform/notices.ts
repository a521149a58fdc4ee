import { askTap } from './dialogs'
import { hasPlugin } from './shell'

/** The data of a push notice. */
export interface NoticeContent {
  payload?: { page?: string; params?: Record<string, unknown> }
  params?: Record<string, unknown>
}

/** The push service hands nested records over as text. */
const record = (value: unknown) => {
  try {
    return typeof value === 'string' ? JSON.parse(value) : value
  } catch {
    return undefined
  }
}

let openTapped: (content: NoticeContent) => void = () => {}
let shown = Promise.resolve()

/** Shows what has come over the push line, one after the other. Where there is a push service, the system shows it. */
export function showNotice(text: string, content: NoticeContent) {
  if (hasPlugin('PushNotifications')) return
  shown = shown.then(async () => {
    if (await askTap(text)) openTapped(content)
  })
}

/** Notices that the user has tapped. */
export async function onNotice(open: (content: NoticeContent) => void) {
  openTapped = open
  if (!hasPlugin('PushNotifications')) return
  const { PushNotifications } = await import('@capacitor/push-notifications')
  await PushNotifications.addListener('pushNotificationActionPerformed', ({ notification: { data } }) =>
    open({ payload: record(data?.payload), params: record(data?.params) }),
  )
}

/** The address of this phone at the push service; empty where there is none, as in a browser. */
export async function pushClientId(): Promise<string> {
  if (!hasPlugin('PushNotifications')) return ''
  const { PushNotifications } = await import('@capacitor/push-notifications')
  return new Promise((answer) => {
    void PushNotifications.addListener('registration', ({ value }) => answer(value))
    void PushNotifications.addListener('registrationError', () => answer(''))
    void PushNotifications.register()
  })
}
