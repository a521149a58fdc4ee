import { post } from '../../src/api/endpoint'
import type { StoredPicture } from '../../src/records/picture'
import { merchantApi } from '../../src/api/merchant'
import { picTextApi } from '../../src/api/pic-text'
import { listOf, on, onOpen, onPicture, refuse, withPictures } from '../on'
import { countMarks, guests, isOwnFile, keepFile, keepPicture, removeFiles } from '../phone/uploads'

const mostOfOne = 50
const mostOfAll = 500
let ofGuests = { hour: 0, all: 0, by: new Map<string, number>() }

/**
 * Nobody answers for a guest: so many pictures an hour don't fill the disk, and one guest leaves room for the others. Every
 * try counts for who makes it, and for all only what is kept.
 */
function countGuest(address = '') {
  const hour = Math.floor(Date.now() / 3600_000)
  if (ofGuests.hour !== hour) ofGuests = { hour, all: 0, by: new Map() }
  const count = ofGuests.by.get(address) ?? 0
  if (count >= mostOfOne || ofGuests.all >= mostOfAll) refuse('上传太多，请稍后再试')
  ofGuests.by.set(address, count + 1)
}

function picturesOf(file = ''): string[] {
  countMarks(file, '{')
  return listOf(file).map((one) => one.content)
}

/** One picture comes as `content`, several as a list of such records; the app keeps one address either way. */
onOpen(merchantApi.uploadPic, ({ content, file }: any, { shop, address }) => {
  // A guest hands in one.
  const sent = [content, ...(shop ? picturesOf(file) : [])].filter(Boolean)
  if (!sent.length) return refuse('请选择图片')
  if (shop) return sent.map((one) => keepPicture(shop, one))[0]!
  countGuest(address)
  const kept = keepPicture(guests, content)
  ofGuests.all++
  return kept
})
withPictures(merchantApi.uploadPic)

// Upload controls send files to an address that the login has given them.
onPicture(post<void, StoredPicture>('/upload/save-file'), async (_, { files, shop }) => {
  if (!files[0]) return refuse('请选择文件')
  return keepFile(shop, Buffer.from(await files[0].arrayBuffer()))
})

on(picTextApi.delImage, ({ filePath = '' }, { shop }) =>
  isOwnFile(shop, filePath) ? removeFiles([filePath]) : refuse('文件不存在'),
)
// Among several may be some of the app's own pictures, which stay.
on(picTextApi.delImages, ({ filePaths }, { shop }) => {
  const paths = listOf<string>(filePaths).map(String)
  removeFiles(paths.filter((path) => isOwnFile(shop, path)))
})
