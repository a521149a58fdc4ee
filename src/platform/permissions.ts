import { system } from './shell'

/** The permissions that the app asks for, with the system's names for them. */
const permissions = {
  camera: {
    names: ['CAMERA'],
    async plugin() {
      const { Camera } = await import('@capacitor/camera')
      return {
        check: async () => (await Camera.checkPermissions()).camera,
        request: () => Camera.requestPermissions({ permissions: ['camera'] }),
      }
    },
  },
  location: {
    names: ['ACCESS_COARSE_LOCATION', 'ACCESS_FINE_LOCATION'],
    async plugin() {
      const { Geolocation } = await import('@capacitor/geolocation')
      return {
        check: async () => (await Geolocation.checkPermissions()).coarseLocation,
        request: () => Geolocation.requestPermissions(),
      }
    },
  },
  notifications: {
    names: ['POST_NOTIFICATIONS'],
    async plugin() {
      const { PushNotifications } = await import('@capacitor/push-notifications')
      return {
        check: async () => (await PushNotifications.checkPermissions()).receive,
        request: () => PushNotifications.requestPermissions(),
      }
    },
  },
}

export type Permission = keyof typeof permissions

/** By the system's name of a permission: whether it is granted now. */
export type Grants = Record<string, boolean>

/** Follows every permission that the app asks for. */
export interface PermissionListener {
  /** The app is about to ask. */
  request(grants: Grants): void
  /** The system is about to show its own question. Left out when it has been told never to ask again. */
  confirm(names: string[]): void
  complete(grants: Grants): void
}

let listener: PermissionListener | undefined

export function listenToPermissions(follow: PermissionListener | undefined) {
  listener = follow
}

/** "denied" when the system would not even ask any more. */
export async function permissionState(permission: Permission) {
  const { check } = await permissions[permission].plugin()
  return check()
}

/** Asks the user unless they have allowed it already; false when they refuse. Only for the phone shell. */
export async function askPermission(permission: Permission): Promise<boolean> {
  const { names, plugin } = permissions[permission]
  const { check, request } = await plugin()
  const grants = (granted: boolean): Grants => Object.fromEntries(names.map((name) => [name, granted]))
  const before = await check()
  if (before === 'granted') return true
  listener?.request(grants(false))
  if (before !== 'denied') listener?.confirm(names)
  let granted = false
  try {
    await request()
    granted = (await check()) === 'granted'
  } finally {
    listener?.complete(grants(granted))
  }
  return granted
}

/** The system's page with this app's permissions. */
export async function openAppSettings() {
  const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings')
  if (system === 'web') return
  await NativeSettings.open({ optionAndroid: AndroidSettings.ApplicationDetails, optionIOS: IOSSettings.App })
}
