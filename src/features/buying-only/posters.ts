import { mainApi } from '@/api/main'
import { shopApi } from '@/api/shop'
import { useRecord } from '@/app/useRecord'
import { getMiniEnvVersion } from '@/utils/constants'

interface Poster {
  url: string
  /** Leads to the same place as the code. */
  link?: string
}

interface PosterPage {
  usePoster: () => ReturnType<typeof useRecord<any, Poster>>
  /** In screen units. */
  height: number
  text?: string
  /** What customers find behind the link. */
  place?: string
  /** With the shop's opening hours at hand. */
  hours?: boolean
}

const env_version = getMiniEnvVersion()

/** The pages that show one code of the shop each. */
export const posters: Record<string, PosterPage> = {
  '/admin/cg/mall': {
    usePoster: () =>
      useRecord(
        () => mainApi.mainGetMallPoster({ env_version }),
        ({ goodsUrl, goodsLink }) => ({ url: goodsUrl, link: goodsLink }),
      ),
    height: 400,
    text: '花束',
    place: '商城',
    hours: true,
  },
  '/admin/cg/album': {
    usePoster: () =>
      useRecord(mainApi.mainGetAlbumPoster, ({ albumUrl, albumLink }) => ({ url: albumUrl, link: albumLink })),
    height: 400,
    text: '相册',
    place: '相册',
  },
  '/admin/cg/item': {
    usePoster: () =>
      useRecord(
        () => mainApi.mainGetItemPoster({ env_version }),
        ({ flowerUrl }) => ({ url: flowerUrl }),
      ),
    height: 500,
    hours: true,
  },
  '/admin/cg/code': {
    usePoster: () => useRecord(shopApi.miniGatheringCode, ({ imgUrl }) => ({ url: imgUrl })),
    height: 900,
    text: '支持信用卡和花呗，打印尺寸100mmx150mm',
  },
  '/admin/cg/member': {
    usePoster: () => useRecord(mainApi.mainGetMemberPoster, ({ imgUrl }) => ({ url: imgUrl })),
    height: 450,
    text: '保存图片到手机，可分享或打印张贴',
  },
}
