import { defineStore } from 'pinia'
import { merchantApi } from '@/api/merchant'
import type { Endpoint } from '@/api/endpoint'
import type { MerchantDetail, Shop, ShopUser, SelfInfo } from '@/records/shop'
import { isEmpty } from '@/utils/check'

/** The signed-in person, the merchant's records and the shops that belong to them. */
export const useUserStore = defineStore('user', {
  state: () => ({
    selfInfo: null as SelfInfo | null,
    user: null as MerchantDetail | null,
    shopUser: null as ShopUser | null,
    userShopAll: [] as Shop[],
  }),
  getters: {
    merchantInfo: (state) => state.user,
  },
  actions: {
    async setUserShopAll(params: Record<string, unknown> = {}) {
      const reply = await merchantApi.shopAll(params)
      this.userShopAll = reply.data ?? []
      return reply
    },
    async initMerchantInfo(): Promise<MerchantDetail> {
      const { data } = await merchantApi.getShopInfoApi()
      this.user = data
      return data
    },
    updateMerchantInfo(info: MerchantDetail | null) {
      this.user = info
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
    async fetchOnce<Field extends 'shopUser' | 'user' | 'selfInfo', R extends object>(
      field: Field,
      request: Endpoint<void, R>,
      refresh: boolean,
    ): Promise<R | null> {
      if (isEmpty(this[field]) || refresh) {
        await request().then(
          ({ data }) => (this.$state[field] = data as never),
          () => undefined,
        )
      }
      return this[field] as R | null
    },
  },
})
