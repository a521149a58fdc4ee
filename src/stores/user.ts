/*
 * Holds the merchant's records in one Pinia store and fetches them through `merchantApi`. The
 * getters built on `loadOnce` reuse what is held and swallow a failed request, whereas
 * `setUserShopAll` and `initMerchantInfo` ask on each call and let a failure reach the caller.
 * `getShopInfo` fills the same `user` that `merchantInfo` reads.
 */
import { defineStore } from 'pinia'
import { merchantApi } from '@/api/merchant'
import type { MerchantDetail, Shop, ShopUser, SelfInfo } from '@/records/shop'
import { loadOnce } from './loadOnce'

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
    // After null, the next `getShopInfo` asks the backend again, since null counts as empty.
    updateMerchantInfo(info: MerchantDetail | null) {
      this.user = info
    },
    getShopUser(refresh = false) {
      return loadOnce(this.$state, 'shopUser', merchantApi.getShopUserApi, refresh)
    },
    getShopInfo(refresh = false) {
      return loadOnce(this.$state, 'user', merchantApi.getShopInfoApi, refresh)
    },
    getSelfInfo(refresh = false) {
      return loadOnce(this.$state, 'selfInfo', merchantApi.getStaffApi, refresh)
    },
  },
})
