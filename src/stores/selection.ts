import { defineStore } from 'pinia'
import { shallowRef } from 'vue'

export type JobKey = { selectJobType: string; selectJobId: string | number }

const jobKey = ({ selectJobType, selectJobId }: JobKey) => `${selectJobType}_${selectJobId}`

/**
 * Lists of chosen goods, by selection type or by job, as all pages of a bill see them. They are replaced, never changed in
 * place: only so does a page notice. Pages use them through `useSelection`, which also keeps their copy in storage; a single
 * thing that was picked comes back by `pick`.
 */
export const useSelectionStore = defineStore('selection', () => {
  const selectInfo = shallowRef<Record<string, any>>({})
  const limitBuyInfo = shallowRef<Record<string, any>>({})

  function setSelectInfoByType({ type, info }: { type: string; info: unknown }) {
    selectInfo.value = { ...selectInfo.value, [type]: info }
  }
  const resetSelectInfoByType = (type: string) => setSelectInfoByType({ type, info: [] })

  function setLimitBuyInfoByType({ type, info }: { type: string; info: unknown }) {
    limitBuyInfo.value = { ...limitBuyInfo.value, [type]: info }
  }
  const resetLimitBuyInfoByType = (type: string) => setLimitBuyInfoByType({ type, info: [] })

  const setSelectInfo = ({ info, ...job }: JobKey & { info: unknown }) =>
    setSelectInfoByType({ type: jobKey(job), info })
  const reSetSelectInfo = (job: JobKey) => resetSelectInfoByType(jobKey(job))

  return {
    selectInfo,
    limitBuyInfo,
    setSelectInfoByType,
    resetSelectInfoByType,
    setLimitBuyInfoByType,
    resetLimitBuyInfoByType,
    setSelectInfo,
    reSetSelectInfo,
  }
})
