/** One picture on its way to the backend: a data URL. */
export interface PictureForm {
  content: string
}

/** A picture in the shop's own store, which customers can ask for. */
export interface ShopPicture {
  id: number
  imgUrl: string
  name: string
  /** 0 for none yet. */
  price: number
  categoryIdList: number[]
}

/** A picture that the backend has stored. */
export interface StoredPicture {
  /** Full addresses of the picture and its copies. */
  url: string
  smallUrl: string
  bigUrl: string
  /** Relative to the image host; what records keep. */
  shortUrl: string
}
