import { isNative, system } from './shell'

/** Saves a picture on the phone; rejects when it can't be fetched or kept. */
export const saveToAlbum = (address: string): Promise<void> => (isNative ? keepInAlbum : download)(address)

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

const album = 'Petalyst'

async function keepInAlbum(path: string) {
  const { Media } = await import('@capacitor-community/media')
  // Only Android wants an album named, which is a folder there; the iPhone takes the picture among the others.
  if (system === 'ios') return void (await Media.savePhoto({ path }))
  const { path: folder } = await Media.getAlbumsPath()
  await Media.createAlbum({ name: album }).catch(() => undefined)
  await Media.savePhoto({ path, albumIdentifier: `${folder}/${album}`, fileName: String(Date.now()) })
}
