import { CallFailure } from '@/api/endpoint'
import { mapApi } from '@/api/map'
import { showLoading, toast } from '@/platform/dialogs'
import { currentPosition } from '@/platform/position'
import type { PlaceEntry } from '@/records/place'

/** Places around the phone. They are looked up once, and again when somebody asks where they are. */
export function useNearby() {
  let known: PlaceEntry[] = []
  let looking = false

  async function look(title: string): Promise<PlaceEntry[]> {
    looking = true
    const done = showLoading(title)
    try {
      const { latitude: lat, longitude: long, locationType } = await currentPosition()
      const { data } = await mapApi.mapNearby({ lat, long, locationType })
      return (known = data?.list ?? [])
    } finally {
      looking = false
      done()
    }
  }

  /** For choosing from: whoever can't be found searches by name. */
  async function nearby(): Promise<PlaceEntry[]> {
    if (known.length || looking) return known
    return look('加载中').catch(() => [])
  }

  /** Where the phone is; undefined when that can't be told, which the user has read by then. */
  async function locate(): Promise<PlaceEntry | undefined> {
    if (looking) return undefined
    try {
      const [place] = await look('定位中')
      toast(place ? '已定位到当前城市' : '未获取到位置，请手动选择城市')
      return place
    } catch (reason) {
      toast((!(reason instanceof CallFailure) && (reason as Error).message) || '定位失败，请手动填写')
    }
  }

  return { nearby, locate }
}
