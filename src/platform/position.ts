import { askPermission } from './permissions'
import { isNative } from './shell'

export interface PhonePosition {
  latitude: number
  longitude: number
  /** The coordinate system, for the backend, whose maps use another one. */
  locationType: 'wgs84'
}

const options: PositionOptions = { enableHighAccuracy: true, timeout: 15_000, maximumAge: 60_000 }

export const refused = '请开启定位权限'
const switchedOff = '请先开启系统定位服务'

const ofBrowser = () =>
  new Promise<GeolocationPosition>((found, failed) =>
    navigator.geolocation.getCurrentPosition(
      found,
      ({ code, PERMISSION_DENIED }) => failed(new Error(code === PERMISSION_DENIED ? refused : '')),
      options,
    ),
  )

async function ofShell() {
  const { Geolocation } = await import('@capacitor/geolocation')
  const permitted = await askPermission('location').catch(() => {
    throw new Error(switchedOff)
  })
  if (!permitted) throw new Error(refused)
  // The plug-in needs services that many phones here come without; the web view finds the position by itself.
  return Geolocation.getCurrentPosition(options).catch(ofBrowser)
}

/** The phone's position. Rejects with an error whose message is for the user, or empty when there is nothing to add. */
export async function currentPosition(): Promise<PhonePosition> {
  const { coords } = await (isNative ? ofShell() : ofBrowser())
  return { latitude: coords.latitude, longitude: coords.longitude, locationType: 'wgs84' }
}
