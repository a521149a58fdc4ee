import { defineStore } from 'pinia'
import type { Reply } from '@/api/endpoint'
import { goodsApi } from '@/api/goods'
import { merchantApi, merchantApi2 } from '@/api/merchant'
import { orderApi } from '@/api/order'
import { isEmpty } from '@/utils/check'

type Info = Record<string, any>

/** Lists that many forms offer for choice, asked for once a run. An empty list counts as not loaded. */
export const usePickLists = defineStore('pickLists', {
  state: () => ({
    level: {} as Info,
    category: [] as Info[],
    usage: [] as Info[],
    fest: [] as Info[],
    orderShop: {} as Info,
  }),
  actions: {
    getLevel(force = false): Promise<Info> {
      return this.loadOnce('level', merchantApi2.getList, force)
    },
    getCategory(flower?: string | number, force = false): Promise<Info[]> {
      return this.loadOnce('category', () => goodsApi.categoryListInfo({ flower }), force)
    },
    getUsage(force = false): Promise<Info[]> {
      return this.loadOnce('usage', goodsApi.usageListB, force)
    },
    getFest(force = false): Promise<Info[]> {
      return this.loadOnce('fest', merchantApi.getFestList, force)
    },
    getOrderShop(force = false): Promise<Info> {
      return this.loadOnce('orderShop', orderApi.orderRelate, force)
    },
    async loadOnce(field: keyof typeof this.$state, request: () => Promise<Reply>, force: boolean): Promise<any> {
      if (isEmpty(this[field]) || force) {
        await request().then(
          ({ data }) => (this[field] = data),
          () => undefined,
        )
      }
      return this[field]
    },
  },
})
