import { defineStore } from 'pinia'
import type { Admin, Dictionaries, Login, Shop } from '@/records/shop'

/** Empty until somebody is signed in. */
export type LoginInfo = Partial<Omit<Login, 'admin'> & Admin> & { admin?: Partial<Admin> }

/** The record of the current shop, which stands in it once more as `shop`. */
type ShopInfo = Partial<Shop> & { shop?: Partial<Shop> }

/**
 * The login, the dictionaries and the current shop. Each is the record of its reply with the reply's own fields
 * laid over it, held in memory only: after a restart the login by token fills them again.
 */
export const useLoginStore = defineStore('login', {
  state: () => ({
    loginInfo: {} as LoginInfo,
    dictionariesInfo: {} as Partial<Dictionaries>,
    myShopInfo: {} as ShopInfo,
  }),
  getters: {
    isSignedIn: (state) => Object.keys(state.loginInfo).length > 0,
  },
  actions: {
    setLoginInfo(info: LoginInfo) {
      this.loginInfo = info
    },
    setDictionariesInfo(info: Partial<Dictionaries>) {
      this.dictionariesInfo = info
    },
    setMyShopInfo(info: ShopInfo) {
      this.myShopInfo = info
    },
    /** Whether a pay password is set; the digits never come here. */
    setPassWord(payPassword: number) {
      this.loginInfo = { ...this.loginInfo, payPassword }
    },
  },
})
