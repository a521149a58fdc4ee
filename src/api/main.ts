import { get } from './endpoint'

/** Pictures with a code that leads customers to the current shop, and the addresses to which they lead. */
export const mainApi = {
  mainGetMallPoster: get<{ env_version: string }, { goodsUrl: string; goodsLink: string }>('/main/get-mall-poster'),
  mainGetAlbumPoster: get<void, { albumUrl: string; albumLink: string }>('/main/get-album-poster'),
  mainGetItemPoster: get<{ env_version: string }, { flowerUrl: string }>('/main/get-item-poster'),
  mainGetMemberPoster: get<void, { imgUrl: string }>('/main/get-member-poster'),
  getWxStoreId: get('/main/wx-store-id'),
  getShortUrl: get('/main/get-short-url'),
}
