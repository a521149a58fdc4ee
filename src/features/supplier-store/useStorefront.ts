import { ref, shallowRef } from 'vue'
import { ghsApi } from '@/api/ghs'
import { productApi } from '@/api/product'
import { persistInviteContext, sceneFields, restorePendingInviteFromLegacy, storefront } from '@/app/inviteContext'
import { keepFresh } from '@/app/keepFresh'
import { pageTo } from '@/app/pageTo'
import { isLogin, loginByToken } from '@/app/session'
import { onShow, usePage } from '@/app/usePage'
import { callUp } from '@/platform/callUp'
import { chooseAction, toast } from '@/platform/dialogs'
import { sharePage } from '@/platform/share'
import type { ShelfItem } from '@/records/shelf'
import type { Supplier } from '@/records/supplier'
import { type Item, type Profile, type Row, useCatalogue, useEntryDialog, useSelection } from '@/selection'
import { useLoginStore } from '@/stores/login'
import { parse } from '@/utils/query'
import { askLimits } from './checkout'
import { isMixed } from './colourPick'

interface StoreQuery {
  /** The supplier; 0, or missing in links: looked up by its shop. */
  id?: string
  ghsId?: string
  shopId?: string
  /** What a code says, in place of the rest. */
  scene?: string
  name?: string
  /** Who has invited whom. */
  fromCg?: string
  ghsShopAdminId?: string
  hdShopAdminId?: string
  fromGhsId?: string
}

export type Storefront = ReturnType<typeof useStorefront>

/** A shop that has bought nothing yet is offered a red packet, once. */
const offersGift = ({ passStatus, hasCg, new: isNew, xrFl, sendNewGift }: Partial<Supplier>): boolean =>
  Number(passStatus) === 1 &&
  Number(hasCg) !== 1 &&
  Number(isNew) !== 0 &&
  Number(xrFl) !== 0 &&
  Number(sendNewGift) !== 1

/** One supplier's shelf with the shop's cart there: what the pages for buying and for booking have in common. */
export function useStorefront(list: Profile, { books = false }: { books?: boolean } = {}) {
  const page = usePage<StoreQuery>()
  const login = useLoginStore()
  const { sId, gId, id: codeId } = sceneFields(page.option.scene)
  const option = {
    ...page.option,
    ...(sId && { shopId: sId }),
    ...(gId && { ghsShopAdminId: gId }),
    ...(codeId && { id: codeId }),
  }

  const ghsId = ref([option.id, option.ghsId].map(Number).find((id) => id > 0) ?? 0)
  const supplier = shallowRef<Partial<Supplier>>({})
  const gift = ref(false)
  let giftOffered = false
  let hasVisited = false

  const cart = useSelection(list, ghsId)
  const entry = useEntryDialog(cart)
  const shelf = useCatalogue(load, cart)

  if (option.name) page.setTitle(option.name)
  persistInviteContext(page.option)
  restorePendingInviteFromLegacy()
  // What colleagues buy there is gone. The shop's own sales change nothing.
  keepFresh(shelf.refresh, [{ changedBy: ['purchase'] }])

  async function load() {
    const finding = findSupplier()
    if (!ghsId.value) await finding
    if (!ghsId.value) return { code: 1, msg: '', data: [] }
    const query = { id: ghsId.value, shopId: option.shopId, showAll: books ? 1 : 0 }
    const [reply] = await Promise.all([productApi.getGhsProductListV2(query), finding])
    if (!books) void followLimits(reply.data.itemList)
    return reply
  }

  async function findSupplier() {
    if (!ghsId.value && !Number(option.shopId)) return
    const { data } = ghsId.value
      ? await ghsApi.getGhsDataApi({ id: ghsId.value })
      : await ghsApi.ghsInfo({ shopId: option.shopId! })
    supplier.value = data
    ghsId.value = Number(data.id) || 0
    if (!ghsId.value) return
    if (!hasVisited) void ghsApi.visitMall({ id: ghsId.value }, { hideError: true })
    hasVisited = true
    if (!giftOffered && offersGift(data)) giftOffered = gift.value = true
  }

  /** With them the sum is right from the first bundle beyond a limit. */
  async function followLimits(items: ShelfItem[]) {
    cart.setLimitBuy(await askLimits(ghsId.value, items))
  }

  /** Whose login is still on its way, or hasn't come, has a shop and isn't asked to open one. */
  const hasToken = ref(isLogin())
  const loginFailed = ref(false)
  async function takeUpLogin() {
    hasToken.value = isLogin()
    loginFailed.value = false
    await loginByToken()
    hasToken.value = isLogin()
    loginFailed.value = !login.isSignedIn
  }
  onShow(takeUpLogin)

  async function contactShop() {
    const numbers = [supplier.value.telephone, supplier.value.telephone2].filter(Boolean) as string[]
    if (!numbers.length) return toast('没有联系电话')
    const chosen = await chooseAction(numbers)
    if (chosen >= 0) callUp(numbers[chosen]!)
  }

  return {
    option,
    cart,
    entry,
    shelf,
    gift,
    get ghsId() {
      return ghsId.value
    },
    get supplier() {
      return supplier.value
    },
    get isGuest() {
      return !login.isSignedIn && !hasToken.value
    },
    get isSigningIn() {
      return !login.isSignedIn && hasToken.value
    },
    get loginFailed() {
      return loginFailed.value
    },
    takeUpLogin,

    /** Whoever shares a shelf invites others to buy there, whatever page it was. */
    share() {
      const { name, shopId, shareLogo } = supplier.value
      const query = {
        hdShopAdminId: login.loginInfo.shopAdminId,
        ghsShopAdminId: option.ghsShopAdminId || 0,
        shopId: option.shopId || shopId,
        id: 0,
        fromGhsId: ghsId.value,
        fromCg: option.fromCg || 0,
      }
      void sharePage({ title: name, desc: '欢迎下单', imgUrl: shareLogo, pagePath: storefront + parse(query) })
    },

    register() {
      const { ghsShopAdminId = 0, fromGhsId = 0 } = option
      const hdShopAdminId = login.loginInfo.shopAdminId ?? option.hdShopAdminId ?? 0
      const query = { ghsShopAdminId, hdShopAdminId, fromGhsId }
      pageTo({ url: '/pagesClient/official/apply', query, type: 2 })
    },

    contactShop,

    /** Asks first where the cart has a question. How the shop stands with the limits stays true. */
    async clear() {
      const limits = cart.limitBuyList
      const isCleared = await cart.removeFromSave()
      if (isCleared) cart.setLimitBuy(limits)
      return isCleared
    },

    openDetail: ({ id }: Item) =>
      pageTo({ url: '/admin/ghsProduct/detail', query: { id, ghsId: ghsId.value, shopId: supplier.value.shopId } }),

    /** The cart's own panel changes what is counted, not what is picked by its colours. */
    fromPanel(row: Row, change: () => unknown) {
      if (isMixed(row)) toast('多颜色请在列表里修改')
      else change()
    },
  }
}
