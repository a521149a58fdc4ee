import { saveBlob } from './files'
import { isNative, system } from './shell'

export type SaveFault = { code?: string; status?: number }

/** The album's own word for a picture that did not come; whatever else goes wrong is the phone's refusal. */
const notCome = 'downloadError'

/**
 * Saves a picture on the phone. Rejects with what to tell the user: it did not come, or the phone does not keep it. The
 * `cause` has the album's `code`, which is "accessDenied" without permission, and the `status` of a host that refused.
 */
export async function saveToAlbum(address: string): Promise<void> {
  try {
    await (isNative ? keepInAlbum : download)(address)
  } catch (reason) {
    throw new Error((reason as SaveFault).code === notCome ? '下载失败' : '保存失败', { cause: reason })
  }
}

async function download(address: string) {
  const reply = await fetch(address).catch(() => undefined)
  const picture = reply?.ok ? await reply.blob().catch(() => undefined) : undefined
  if (!picture) throw Object.assign(new Error(address), { code: notCome, status: reply?.status })
  saveBlob(picture, `${Date.now()}.${picture.type.split('/')[1]?.split('+')[0] || 'jpg'}`)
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
