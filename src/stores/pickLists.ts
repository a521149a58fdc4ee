import { defineStore } from 'pinia'
import type { Endpoint } from '@/api/endpoint'
import { goodsApi } from '@/api/goods'
import { merchantApi, merchantApi2 } from '@/api/merchant'
import { loadOnce } from './loadOnce'

/** What the endpoint answers. */
type Answer<E> = E extends Endpoint<any, infer R> ? R : never

/** Lists that many forms offer for choice, asked for once a run. An empty list counts as not loaded. */
export const usePickLists = defineStore('pickLists', {
  state: () => ({
    level: {} as Partial<Answer<typeof merchantApi2.getList>>,
    category: [] as Answer<typeof goodsApi.categoryListInfo>,
    usage: [] as Answer<typeof goodsApi.usageListB>,
    fest: [] as Answer<typeof merchantApi.getFestList>,
  }),
  actions: {
    getLevel(force = false) {
      return loadOnce(this.$state, 'level', merchantApi2.getList, force)
    },
    getCategory(flower?: string | number, force = false) {
      return loadOnce(this.$state, 'category', () => goodsApi.categoryListInfo({ flower }), force)
    },
    getUsage(force = false) {
      return loadOnce(this.$state, 'usage', goodsApi.usageListB, force)
    },
    getFest(force = false) {
      return loadOnce(this.$state, 'fest', merchantApi.getFestList, force)
    },
  },
})
