import { post } from '../../src/api/endpoint'
import type { StoredPicture } from '../../src/records/picture'
import { merchantApi } from '../../src/api/merchant'
import { picApi } from '../../src/api/pic'
import { picTextApi } from '../../src/api/pic-text'
import { listOf, on, onPicture, refuse } from '../on'
import { newId, stored } from '../shop'
import { keepFile, keepPicture, removeFile } from '../phone/uploads'

/** One picture comes as `content`, several as a list of such records; the app keeps one address either way. */
onPicture(merchantApi.uploadPic, ({ content, file }: any, { shop }) => {
  const sent = [content, ...listOf(file).map((one) => one.content)].filter(Boolean)
  if (!sent.length) return refuse('请选择图片')
  return sent.map((one) => keepPicture(shop, one))[0]!
})

// Upload controls send files to an address that the login has given them.
onPicture(post<void, StoredPicture>('/upload/save-file'), async (_, { files, shop }) => {
  if (!files[0]) return refuse('请选择文件')
  return keepFile(shop, Buffer.from(await files[0].arrayBuffer()))
})

on(picTextApi.delImage, ({ filePath = '' }, { shop }) => removeFile(shop, filePath))
on(picTextApi.delImages, ({ filePaths }, { shop }) => {
  for (const path of listOf<string>(filePaths)) removeFile(shop, String(path))
})

/** A picture in the shop's own store, to make goods of. */
interface ShopPicture {
  id: number
  imgUrl: string
  name: string
  price: number
  categoryIdList: number[]
}

const shopPictures = stored('pictures', (): ShopPicture[] => [])

onPicture(picApi.picAdd, ({ content }, { shop }) => {
  const picture = keepPicture(shop, content || refuse('请选择图片'))
  const id = newId()
  shopPictures(shop).unshift({ id, imgUrl: picture.url, name: '', price: 0, categoryIdList: [] })
  return { ...picture, id }
})
