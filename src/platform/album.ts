import { isNative, system } from './shell'

const albumName = 'Petalyst'

/** Android keeps saved pictures in albums by name. */
async function androidAlbum(): Promise<string | undefined> {
  const { Media } = await import('@capacitor-community/media')
  const find = async () => (await Media.getAlbums()).albums.find(({ name }) => name === albumName)?.identifier
  const album = await find()
  if (album) return album
  await Media.createAlbum({ name: albumName })
  return find()
}

async function download(address: string) {
  const reply = await fetch(address)
  if (!reply.ok) throw new Error(`picture answered ${reply.status}`)
  const picture = await reply.blob()
  const link = document.createElement('a')
  link.href = URL.createObjectURL(picture)
  link.download = `${Date.now()}.${picture.type.split('/')[1]?.split('+')[0] || 'jpg'}`
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}

/** Saves a picture, by its web address or data URL, among the phone's photos; rejects when that fails. */
export async function saveToAlbum(address: string) {
  if (!isNative) return download(address)
  const { Media } = await import('@capacitor-community/media')
  await Media.savePhoto({ path: address, albumIdentifier: system === 'android' ? await androidAlbum() : undefined })
}
