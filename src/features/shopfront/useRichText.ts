import { ref } from 'vue'
import { picTextApi } from '@/api/pic-text'
import { pageTo } from '@/app/pageTo'
import type { RichBlock } from '@/components/pictures/richMedia'
import { usePreview } from '@/stores/preview'

/** What the editors of articles and notices share: the files of removed pictures, and the preview. */
export function useRichText() {
  const removed = ref<string[]>([])
  const preview = usePreview()

  return {
    collect: ({ filePaths }: { filePaths: string[] }) => void removed.value.push(...filePaths),

    /** Once the record has been saved without them. */
    clean() {
      const filePaths = [...new Set(removed.value)]
      removed.value = []
      if (filePaths.length) void picTextApi.delImages({ filePaths }, { hideError: true })
    },

    show(path: string, content: RichBlock[], texts: { title: string; summary?: string }) {
      Object.assign(preview, { summary: '', ...texts, content })
      pageTo(path)
    },
  }
}
