import { appVersion } from '@/utils/constants'
import { isNative } from './shell'

/** The version code of the app that is installed, which may be older than the pages that it shows. */
export async function installedVersion(): Promise<number> {
  if (!isNative) return appVersion.code
  const { App } = await import('@capacitor/app')
  return Number((await App.getInfo()).build)
}

/** The id that the system gives this phone; empty where it gives none. */
export async function systemDeviceId(): Promise<string> {
  if (!isNative) return ''
  const { Device } = await import('@capacitor/device')
  const { identifier } = await Device.getId()
  return /^[0|-]*$/.test(identifier) ? '' : identifier
}

/** Takes the number of unread notices off the app's icon. */
export async function clearBadge() {
  if (!isNative) return navigator.clearAppBadge?.().catch(() => undefined)
  const { Badge } = await import('@capawesome/capacitor-badge')
  await Badge.clear()
}

interface ShellEvents {
  /** The phone's own back key. */
  back(): void
  /** The app comes back to the foreground. */
  show(): void
  /** Another app has opened a link into this one. */
  link(url: string): void
}

export async function listenToShell(events: ShellEvents) {
  const { App } = await import('@capacitor/app')
  await App.addListener('backButton', events.back)
  await App.addListener('resume', events.show)
  await App.addListener('appUrlOpen', ({ url }) => follow(url))
  const opened = await App.getLaunchUrl()
  // The shell still tells it when the pages have started anew, as after signing out.
  if (opened?.url && opened.url !== sessionStorage.getItem('followedLink')) follow(opened.url)

  function follow(url: string) {
    sessionStorage.setItem('followedLink', url)
    events.link(url)
  }
}

export async function quitApp() {
  const { App } = await import('@capacitor/app')
  await App.exitApp()
}
