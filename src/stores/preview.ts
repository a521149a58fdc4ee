import { defineStore } from 'pinia'
import type { RichBlock } from '@/components/pictures/richMedia'

/** What the preview page is to show. An editor leaves it here and opens that page. */
export const usePreview = defineStore('preview', {
  state: () => ({ title: '', summary: '', content: [] as RichBlock[] }),
})
