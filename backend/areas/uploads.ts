import { post } from '../../src/api/endpoint'
import type { StoredPicture } from '../../src/records/picture'
import { merchantApi } from '../../src/api/merchant'
import { picTextApi } from '../../src/api/pic-text'
import { listOf, on, onPicture, refuse } from '../on'
import { isOwnFile, keepFile, keepPicture, removeFiles } from '../phone/uploads'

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

on(picTextApi.delImage, ({ filePath = '' }, { shop }) =>
  isOwnFile(shop, filePath) ? removeFiles(shop, [filePath]) : refuse('文件不存在'),
)
// Among several may be some of the app's own pictures, which stay.
on(picTextApi.delImages, ({ filePaths }, { shop }) => {
  const paths = listOf<string>(filePaths).map(String)
  removeFiles(
    shop,
    paths.filter((path) => isOwnFile(shop, path)),
  )
})
