import { defineStore } from 'pinia'
import { merchantApi } from '@/api/merchant'
import type { Endpoint } from '@/api/endpoint'
import { isEmpty } from '@/utils/check'

type Info = Record<string, any>

export interface UserShop extends Info {
  id: number
  shopName: string
}

/** The signed-in person, the merchant's records and the shops that belong to them. */
export const useUserStore = defineStore('user', {
  state: () => ({
    selfInfo: null as Info | null,
    user: null as Info | null,
    shopUser: null as Info | null,
    merchantInfo: null as Info | null,
    userShopAll: [] as UserShop[],
  }),
  actions: {
    async setUserShopAll(params: Info = {}) {
      const reply = await merchantApi.shopAll(params)
      this.userShopAll = reply.data ?? []
      return reply
    },
    async initMerchantInfo(): Promise<Info> {
      const { data } = await merchantApi.getShopInfoApi()
      this.merchantInfo = data
      return data
    },
    updateMerchantInfo(info: Info | null) {
      this.merchantInfo = info
    },
    getShopUser(refresh = false) {
      return this.fetchOnce('shopUser', merchantApi.getShopUserApi, refresh)
    },
    getShopInfo(refresh = false) {
      return this.fetchOnce('user', merchantApi.getShopInfoApi, refresh)
    },
    getSelfInfo(refresh = false) {
      return this.fetchOnce('selfInfo', merchantApi.getStaffApi, refresh)
    },
    /** The record held, asked for while it is empty or on request. A lost reply leaves it as it was. */
    async fetchOnce(
      field: 'shopUser' | 'user' | 'selfInfo',
      request: Endpoint,
      refresh: boolean,
    ): Promise<Info | null> {
      if (isEmpty(this[field]) || refresh) {
        await request().then(
          ({ data }) => (this[field] = data),
          () => undefined,
        )
      }
      return this[field]
    },
  },
})
