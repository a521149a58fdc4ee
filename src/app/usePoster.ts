import { ref, useTemplateRef } from 'vue'
import type { Endpoint } from '@/api/endpoint'
import { itemApi } from '@/api/item'
import { saveToAlbum } from '@/platform/album'
import { toast } from '@/platform/dialogs'
import { getMiniEnvVersion } from '@/utils/constants'
import { useSubmit } from './useSubmit'

/**
 * The share poster of a list's current row. The page places the poster pop-up with `ref="itemPosterPopup"`, and may
 * close the row's action panel first.
 */
export function usePoster(
  currentInfo: () => { id?: string | number } | undefined,
  { closeRightShow, getPoster = itemApi.getPoster }: { closeRightShow?: () => void; getPoster?: Endpoint } = {},
) {
  const posterUrl = ref('')
  const itemPosterPopup = useTemplateRef<{ open(): void; close(): void }>('itemPosterPopup')
  const closePoster = () => itemPosterPopup.value?.close()

  const getMyPoster = useSubmit(async () => {
    closeRightShow?.()
    const id = currentInfo()?.id
    if (!id) return
    const { data } = await getPoster({ id, env_version: getMiniEnvVersion() }, { loading: true })
    posterUrl.value = data.imgUrl
    itemPosterPopup.value?.open()
  })

  async function downloadPosterImg() {
    if (!posterUrl.value) return
    try {
      await saveToAlbum(posterUrl.value)
    } catch {
      return // The poster is still shown, and can be kept by a long press.
    }
    closePoster()
    toast('保存成功')
  }

  return { posterUrl, getMyPoster, closePoster, downloadPosterImg }
}
