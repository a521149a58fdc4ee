import { defineStore } from 'pinia'

export type JobKey = { selectJobType: string; selectJobId: string | number }

const jobKey = ({ selectJobType, selectJobId }: JobKey) => `${selectJobType}_${selectJobId}`

/** What picking pages hand to the pages that opened them, by selection type or by job. */
export const useSelectionStore = defineStore('selection', {
  state: () => ({ selectInfo: {} as Record<string, any>, limitBuyInfo: {} as Record<string, any> }),
  actions: {
    setSelectInfoByType({ type, info }: { type: string; info: unknown }) {
      this.selectInfo = { ...this.selectInfo, [type]: info }
    },
    resetSelectInfoByType(type: string) {
      this.setSelectInfoByType({ type, info: [] })
    },
    setLimitBuyInfoByType({ type, info }: { type: string; info: unknown }) {
      this.limitBuyInfo = { ...this.limitBuyInfo, [type]: info }
    },
    resetLimitBuyInfoByType(type: string) {
      this.setLimitBuyInfoByType({ type, info: [] })
    },
    setSelectInfo({ info, ...job }: JobKey & { info: unknown }) {
      this.setSelectInfoByType({ type: jobKey(job), info })
    },
    reSetSelectInfo(job: JobKey) {
      this.resetSelectInfoByType(jobKey(job))
    },
  },
})
