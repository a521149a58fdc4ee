import { defineStore } from 'pinia'

type Info = Record<string, any>

/**
 * The login, the dictionaries and the current shop. Each is the record of its reply with the reply's own fields
 * laid over it, held in memory only: after a restart the login by token fills them again.
 */
export const useLoginStore = defineStore('login', {
  state: () => ({ loginInfo: {} as Info, dictionariesInfo: {} as Info, myShopInfo: {} as Info }),
  getters: {
    isSignedIn: (state) => Object.keys(state.loginInfo).length > 0,
  },
  actions: {
    setLoginInfo(info: Info) {
      this.loginInfo = info
    },
    setDictionariesInfo(info: Info) {
      this.dictionariesInfo = info
    },
    setMyShopInfo(info: Info) {
      this.myShopInfo = info
    },
    /** Whether a pay password is set; the digits never come here. */
    setPassWord(payPassword: unknown) {
      this.loginInfo = { ...this.loginInfo, payPassword }
    },
  },
})
