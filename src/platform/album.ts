/** Saves a picture on the phone; rejects when it can't be fetched. */
export async function saveToAlbum(address: string) {
  const reply = await fetch(address)
  if (!reply.ok) throw new Error(`picture answered ${reply.status}`)
  const picture = await reply.blob()
  const link = document.createElement('a')
  link.href = URL.createObjectURL(picture)
  link.download = `${Date.now()}.${picture.type.split('/')[1]?.split('+')[0] || 'jpg'}`
  link.click()
  setTimeout(() => URL.revokeObjectURL(link.href), 60_000)
}
