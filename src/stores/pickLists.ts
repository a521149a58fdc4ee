import { defineStore } from 'pinia'
import type { Endpoint, Reply } from '@/api/endpoint'
import { goodsApi } from '@/api/goods'
import { merchantApi, merchantApi2 } from '@/api/merchant'
import { isEmpty } from '@/utils/check'

/** What the endpoint answers. */
type Answer<E> = E extends Endpoint<any, infer R> ? R : never

const nothing = () => ({
  level: {} as Partial<Answer<typeof merchantApi2.getList>>,
  category: [] as Answer<typeof goodsApi.categoryListInfo>,
  usage: [] as Answer<typeof goodsApi.usageListB>,
  fest: [] as Answer<typeof merchantApi.getFestList>,
})

type Lists = ReturnType<typeof nothing>

/** Lists that many forms offer for choice, asked for once a run. An empty list counts as not loaded. */
export const usePickLists = defineStore('pickLists', {
  state: nothing,
  actions: {
    getLevel(force = false) {
      return this.loadOnce('level', merchantApi2.getList, force)
    },
    getCategory(flower?: string | number, force = false) {
      return this.loadOnce('category', () => goodsApi.categoryListInfo({ flower }), force)
    },
    getUsage(force = false) {
      return this.loadOnce('usage', goodsApi.usageListB, force)
    },
    getFest(force = false) {
      return this.loadOnce('fest', merchantApi.getFestList, force)
    },
    async loadOnce<Field extends keyof Lists>(field: Field, request: () => Promise<Reply>, force: boolean) {
      const lists: Lists = this.$state
      if (isEmpty(lists[field]) || force) {
        await request().then(
          ({ data }) => (lists[field] = data),
          () => undefined,
        )
      }
      return lists[field]
    },
  },
})
