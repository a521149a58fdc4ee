import { CallFailure } from '@/api/endpoint'
import { ghsApi } from '@/api/ghs'
import { toast } from '@/platform/dialogs'
import { currentPosition, refused } from '@/platform/position'
import { storage } from '@/platform/storage'

const searchTime = 'supplier_search_time'
const twoDays = 48 * 3600_000

/** A search that found nobody holds for two days. */
export const searchedLately = (): boolean => Date.now() - Number(storage.get(searchTime)) < twoDays

/** Makes the wholesalers around the phone the shop's suppliers; true when the backend has looked for them. */
export async function searchNearby(): Promise<boolean> {
  // The attempt goes on: a position that comes late is still good.
  const slow = setTimeout(() => toast('定位超时，请确认系统定位已开启后重试'), 5000)
  try {
    const { latitude, longitude, locationType } = await currentPosition()
    clearTimeout(slow)
    await ghsApi.searchNearbyGhs({ locationType, lat: latitude, long: longitude })
  } catch (reason) {
    clearTimeout(slow)
    // What the backend refuses has been shown.
    if (reason instanceof CallFailure || !(reason instanceof Error)) return false
    toast(reason.message === refused ? '请开启定位权限后重试' : reason.message || '定位失败，请检查定位权限')
    return false
  }
  storage.set(searchTime, Date.now())
  return true
}
