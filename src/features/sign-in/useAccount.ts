import { ref, watch } from 'vue'
import { accountApi } from '@/api/account'
import { keepFresh } from '@/app/keepFresh'
import { signOut } from '@/app/restart'
import { isLogin } from '@/app/session'
import { onShow } from '@/app/usePage'
import { useRecord } from '@/app/useRecord'
import { useSubmit } from '@/app/useSubmit'
import { confirmed } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { useLoginStore } from '@/stores/login'
import { currentShopId } from './account'

/** What both pages called "我的" stand on: who is signed in, their shop, and the way out. */
export function useAccount() {
  const login = useLoginStore()
  const { record, failed, load } = useRecord(() => accountApi.mainMy())

  // The stored login counts at once; its details follow from the login by token.
  const isLoggedIn = ref(false)
  const look = () => (isLoggedIn.value = isLogin() && currentShopId(login.loginInfo) > 0)

  async function refresh() {
    if (!isLoggedIn.value) {
      record.value = undefined
      return
    }
    storage.remove('manualLogout')
    await load()
  }

  const loginOut = useSubmit(async () => {
    if (await confirmed('确认退出？')) await signOut()
  })

  onShow(() => {
    look()
    // The stored login counts before it has been taken up.
    if (!login.isSignedIn) void refresh()
  })
  // Colleagues sell, and take cash from the same till.
  keepFresh(refresh, [accountApi.mainMy], () => true)
  watch(() => login.loginInfo, look, { immediate: true })
  watch(isLoggedIn, refresh)

  return { account: record, failed, refresh, isLoggedIn, loginOut }
}
