import { reactive, ref, watch } from 'vue'
import type { Shop } from '@/records/shop'
import { useUserStore } from '@/stores/user'

/** The menu of the user's shops for a list's shop filter, and the shop chosen there (0: none yet). */
export function useShopPicker() {
  const user = useUserStore()
  const menuObj = reactive({ title: '门店', titleChild: '请选择门店', list: [] as (Shop & { name: string })[] })
  const shopId = ref<number | string>(0)

  watch(
    () => user.userShopAll,
    (shops) => {
      if (shops.length) menuObj.list = shops.map((shop) => ({ ...shop, name: shop.shopName }))
    },
    { immediate: true },
  )
  return { menuObj, shopId }
}
