import { useUserStore } from '@/stores/user'
import { follow } from './events'
import { loadConsole } from './session'

/** Loads anew what the stores hold of the shop and of its owner's others. */
function reloadShops() {
  const user = useUserStore()
  return Promise.allSettled([loadConsole(), user.initMerchantInfo(), user.setUserShopAll()])
}

/** Calls that change the records of shops, which many pages read from the stores. */
const shopCalls = [
  '/shop/add',
  '/shop/update',
  '/shop/kj-custom-set',
  '/shop/modify-sj-name',
  '/shop-ext/modify-ext',
  '/shop-mobile/change',
]
follow('called', (path) => shopCalls.includes(path) && void reloadShops())
