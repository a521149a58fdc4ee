import { post } from '../../src/api/endpoint'
import type { StoredPicture } from '../../src/records/picture'
import { merchantApi } from '../../src/api/merchant'
import { picApi } from '../../src/api/pic'
import { picTextApi } from '../../src/api/pic-text'
import { listOf, on, refuse } from '../on'
import { newId, stored } from '../shop'
import { keepFile, keepPicture, removeFile } from '../phone/uploads'

/** One picture comes as `content`, several as a list of such records; the app keeps one address either way. */
on(merchantApi.uploadPic, ({ content, file }: any) => {
  const sent = [content, ...listOf(file).map((one) => one.content)].filter(Boolean)
  if (!sent.length) return refuse('请选择图片')
  return sent.map(keepPicture)[0]!
})

// Upload controls send files to an address that the login has given them.
on(post<void, StoredPicture>('/upload/save-file'), async (_, { files }) => {
  if (!files[0]) return refuse('请选择文件')
  return keepFile(Buffer.from(await files[0].arrayBuffer()))
})

on(picTextApi.delImage, ({ filePath = '' }) => removeFile(filePath))
on(picTextApi.delImages, ({ filePaths }) => listOf<string>(filePaths).forEach(removeFile))

/** A picture in the shop's own store, to make goods of. */
interface ShopPicture {
  id: number
  imgUrl: string
  name: string
  price: number
  categoryIdList: number[]
}

const shopPictures = stored('pictures', (): ShopPicture[] => [])

on(picApi.picAdd, ({ content }, { shop }) => {
  const picture = keepPicture(content || refuse('请选择图片'))
  const id = newId()
  shopPictures(shop).unshift({ id, imgUrl: picture.url, name: '', price: 0, categoryIdList: [] })
  return { ...picture, id }
})
