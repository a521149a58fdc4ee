import { get } from './endpoint'

export const mainApi = {
  mainGetMallPoster: get('/main/get-mall-poster'),
  mainGetAlbumPoster: get('/main/get-album-poster'),
  mainGetItemPoster: get('/main/get-item-poster'),
  mainGetMemberPoster: get('/main/get-member-poster'),
  getWxStoreId: get('/main/wx-store-id'),
  getShortUrl: get('/main/get-short-url'),
}
