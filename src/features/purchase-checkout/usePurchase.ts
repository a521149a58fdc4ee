/*
 * Brings together the cart at one supplier, a draft of the buyer's choices, the supplier's terms
 * and the ride, and returns them as one reactive object. Opening the page loads the terms; their
 * first arrival fills in preset choices and decides whether the drafted coupon still stands. Costs
 * and total are computed from cart, form, terms and ride. `useOrder` asks `hindrance` before it
 * sends, builds its request from this object, and calls `refresh` after a refusal other than an
 * exceeded limit.
 */
import { computed, markRaw, reactive, toRef, watch } from 'vue'
import { ghsApi } from '@/api/ghs'
import { productApi } from '@/api/product'
import { purchaseApi } from '@/api/purchase'
import { shopApi } from '@/api/shop'
import { shopCouponApi } from '@/api/shop-coupon'
import { keepFresh } from '@/app/keepFresh'
import { pageTo } from '@/app/pageTo'
import { pick } from '@/app/pick'
import { keyOf } from '@/app/tries'
import { useDraft } from '@/app/useDraft'
import { onShow, usePage } from '@/app/usePage'
import { useRecord } from '@/app/useRecord'
import { askLimits } from '@/features/supplier-store/checkout'
import { toast } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import { SendType } from '@/records/order'
import {
  couponDiscount,
  hasOwnMethods,
  isFirstLevel,
  purchaseCosts,
  refusalOf,
  ridesFree,
} from '@/records/purchaseTerms'
import type { CouponChoice } from '@/records/redPacket'
import type { Shop } from '@/records/shop'
import { carriers, supplierRule } from '@/records/supplierRules'
import { indexBy, lists, useSelection } from '@/selection'
import { merge } from '@/selection/rows'
import { useLoginStore } from '@/stores/login'
import { isEmpty } from '@/utils/check'
import { day } from '@/utils/date'
import { yuan } from '@/utils/money'
import { type RideBy, useRide } from './useRide'

export type Purchase = ReturnType<typeof usePurchase>

/** A cart at a wholesaler on its way to an order: the supplier's terms, what was chosen, and what it comes to. */
export function usePurchase({ book = false, byMethod = false }: { book?: boolean; byMethod?: boolean } = {}) {
  const { option, init, below } = usePage<{ id?: string; ghsId?: string }>()
  // `id` wins over `ghsId`; a missing or non-numeric value falls through, in the end to 0.
  const ghsId = Number(option.id) || Number(option.ghsId) || 0
  const cart = useSelection(book ? lists.bookCart : lists.ghsCart, ghsId)
  // A storefront can leave two rows of one flower, picked under two classes.
  const rows = merge(cart.selectList)
  if (rows.length < cart.selectList.length) cart.save(rows)

  const { form: draft } = useDraft(cart.formKey, {
    form: { sendType: 0, transType: carriers[0]!, wlName: '', sendTimeWant: '', remark: '' },
    /** Holds for as long as the goods cost the same. */
    coupon: { hbId: 0, couponAmount: 0 } as CouponChoice,
    goodsPrice: 0,
    /** The runner that was chosen by hand. */
    platform: '',
    isPreset: false,
  })
  const { form } = draft
  // Days are compared as text; one that has passed is cleared rather than sent.
  if (form.sendTimeWant < day()) form.sendTimeWant = ''
  const { record: hasHb, load: lookForCoupons } = useRecord(
    () => shopCouponApi.shopHouponHas({ amount: cart.allPrice, ghsId }),
    ({ has }) => Number(has) === 1,
  )
  const { record: currentShop, load: loadShop } = useRecord(shopApi.currentShop)
  // Until the shop has been loaded, the one known from login stands in.
  const shopInfo = computed((): Partial<Shop> => currentShop.value ?? useLoginStore().myShopInfo.shop ?? {})
  const { record: companies, load: loadCompanies } = useRecord(() => ghsApi.getWlList({ id: ghsId }))

  const {
    record: terms,
    failed,
    load: loadTerms,
  } = useRecord(async () => {
    const reply = await ghsApi.getGhsDataApi({ id: ghsId })
    const supplier = reply.data
    // Delivery methods depend on the supplier, so they can only be asked for after the first
    // answer. If either request here fails, the terms fail as a whole.
    const [methods, limits] = await Promise.all([
      hasOwnMethods(supplier) && !book ? purchaseApi.getShMethod({ ghsId }) : undefined,
      book ? [] : askLimits(ghsId, cart.selectList),
    ])
    const shown = (methods?.data.method ?? []).filter(({ status }) => Number(status) === 1)
    return { ...reply, data: { supplier, limits, methods: shown.sort((a, b) => Number(a.sort) - Number(b.sort)) } }
  })

  /** What is chosen before anybody has chosen. */
  function preset() {
    const { supplier, methods } = terms.value!
    const isOffered = !byMethod || methods.some(({ style }) => Number(style) === form.sendType)
    // Earlier choices stand, except where the page goes by method and no method shown has the
    // chosen style any more.
    if (draft.isPreset && isOffered) return
    draft.isPreset = true
    const rule = supplierRule(supplier.shopId)
    form.wlName = supplier.customWlName ?? ''
    if (book) form.sendType = rule.fetchedAhead ? SendType.pickUp : SendType.own
    else if (byMethod) form.sendType = Number(methods[0]?.style ?? 0)
    else if (!hasOwnMethods(supplier)) {
      form.sendType = rule.sendTypes?.[0] ?? 0
      form.transType = (rule.carriers ?? carriers)[0]!
    }
  }

  // Runs synchronously, so the presets are in place as soon as the terms are. Later loads, such as
  // those from `refresh`, only renew the limits and leave the buyer's choices alone.
  watch(
    terms,
    (now, before) => {
      if (!book) cart.setLimitBuy(now!.limits)
      if (before) return
      preset()
      // A coupon chosen at goods of 300 is dropped if they now come to 280.
      if (draft.goodsPrice === cart.allPrice) return
      draft.coupon = { hbId: 0, couponAmount: 0 }
      void askForCoupons()
    },
    { flush: 'sync' },
  )

  async function loadPrices() {
    const { data } = await productApi.getGhsProductListV2({ id: ghsId, showAll: 1 })
    cart.refresh(indexBy(data.itemList))
  }

  const validAddress = computed(() => {
    const { lat, long, address } = shopInfo.value
    return ![lat, long, address].some(isEmpty)
  })
  const supplier = computed(() => terms.value?.supplier)
  const method = computed(() => terms.value?.methods.find(({ style }) => Number(style) === form.sendType))
  // A booking at a first-level supplier needs no ride, even when a runner is chosen.
  const rides = computed(() => form.sendType === SendType.runner && !(book && isFirstLevel(supplier.value ?? {})))

  // `useRide` watches this answer and asks again when it changes. Without a valid address nobody
  // is asked. A method's `calcType` decides before the supplier's `openIntraCity` does.
  const ride = useRide(ghsId, cart, draft, (): RideBy | undefined => {
    if (!supplier.value || !rides.value || !validAddress.value) return undefined
    if (book) return 'booking'
    if (method.value) return Number(method.value.calcType) === 0 ? 'quotes' : 'tariff'
    return Number(supplier.value.openIntraCity) === 1 ? 'quotes' : undefined
  })

  const goods = computed(() => ({ ...cart.allCount, price: cart.allPrice }))
  const costs = computed(() =>
    supplier.value
      ? purchaseCosts(supplier.value, { ...form, book, ride: ride.ride, method: method.value }, goods.value)
      : { sendCost: 0, packCost: 0 },
  )
  const full = computed(() => yuan(cart.allPrice + costs.value.sendCost + costs.value.packCost))
  // The discount is worked out on the full sum: goods of 300, sending 20 and packing 5 give it 325
  // to go by.
  const total = computed(() => yuan(full.value - couponDiscount(draft.coupon.couponAmount, full.value)))

  /** What keeps the cart from being ordered, or an empty text. */
  function hindrance(): string {
    // The first hindrance found is the one told, so the order of these checks is the order in
    // which a buyer is led through them.
    if (!cart.selectList.length) return '请选择花材'
    if (form.sendType === SendType.logistics && !form.wlName.trim()) return book ? '请填写物流' : '请填选物流'
    const refusal = method.value && refusalOf(method.value, goods.value)
    if (refusal) return refusal
    if (!rides.value || ride.ride) return ''
    const { openIntraCity } = supplier.value!
    const hasTariff = method.value && Number(method.value.calcType) !== 0
    // With `openIntraCity` 0 and no tariff no fee can be had, so the order may go without a ride.
    if (Number(openIntraCity) === 0 && !hasTariff) return ''
    if (!validAddress.value) return '收货地址缺失，请填写'
    return Number(openIntraCity) === 2 && !method.value ? '跑腿配送暂不可用，请选其它方式' : ride.note || '暂无跑腿可用'
  }

  /** A colleague may use the chosen coupon first. After a lost answer it may be this very order that has. */
  async function followCoupon(isRefused = false) {
    const { hbId } = draft.coupon
    if (book || !hbId) return
    const { data } = await shopCouponApi.shopCouponList({ status: 1, ghsId })
    // A stored try may be the order that used up the coupon, so the coupon is left alone. After a
    // refusal that doubt is gone and the check goes ahead.
    const isTried = !isRefused && storage.get(keyOf(cart.key))
    // The buyer may have picked another coupon during the request; the answer then says nothing
    // about it.
    if (isTried || !cart.selectList.length || hbId !== draft.coupon.hbId) return
    if (data.list.some(({ id }) => id === hbId)) return
    draft.coupon = { hbId: 0, couponAmount: 0 }
    toast('红包已失效，请核对金额')
    void askForCoupons()
  }
  // Wrapped in a function so that no argument passed by the caller can land in `isRefused`.
  keepFresh(
    () => followCoupon(),
    [shopCouponApi.shopCouponList],
    () => true,
  )
  // Looks only while no coupon is chosen. It has to be assigned before the terms arrive, because
  // their watcher calls it.
  const askForCoupons = () => book || draft.coupon.hbId || lookForCoupons()

  init(() => {
    void loadCompanies()
    return loadTerms()
  })
  let asked = false
  onShow(async () => {
    void askForCoupons()
    // Awaited so that the ride is asked for with the current address. A move from one valid
    // address to another does not change whom `useRide` asks, so its watcher would stay still.
    await loadShop()
    // The first time the ride follows the address by itself.
    if (asked && rides.value) void ride.load()
    asked = true
  })

  // `reactive` unwraps the refs, so users read `purchase.total` as a plain number; `markRaw` keeps
  // the cart itself from being wrapped in a proxy.
  return reactive({
    book,
    ghsId,
    cart: markRaw(cart),
    form,
    terms,
    failed,
    loadTerms,
    supplier,
    shopInfo,
    validAddress,
    wlList: computed(() => companies.value?.list ?? []),
    method,
    rides,
    ride,
    goods,
    costs,
    total,
    coupon: toRef(draft, 'coupon'),
    hasHb,
    hindrance,
    // Passes `true` because the order was refused, so a stored try no longer protects the coupon.
    refresh: () => Promise.all([loadTerms(), loadPrices(), followCoupon(true), rides.value && ride.load()]),
    /** Whether the runner's fee is waived. */
    isFree: computed(
      () => !book && !!supplier.value && ridesFree(supplier.value, goods.value, ride.ride?.distance ?? 0, method.value),
    ),
    async chooseCoupon() {
      const { hbId, couponAmount, couponSelInx } = draft.coupon
      const query = { amount: cart.allPrice, ghsId, hbId, couponAmount, couponSelInx }
      // Coming back without a choice keeps the coupon as it was.
      draft.coupon = (await pick<CouponChoice>('/admin/coupon/selectCouponList', query)) ?? draft.coupon
      // Remembers the goods price that the coupon goes with, for the comparison when the terms
      // first arrive.
      draft.goodsPrice = cart.allPrice
    },

    modifyAddress: () => pageTo({ url: '/admin/shop/add', query: { id: shopInfo.value.id } }),

    gobackEvent() {
      if (book) return pageTo({ url: '/pagesPurchase/bookProduct', query: { id: ghsId }, type: 2 })
      // Whoever has bought from a flower's own page still has the shelf below.
      if (below<{ storeOf?: number }>()?.storeOf === ghsId) return pageTo(1)
      pageTo({ url: '/pagesPurchase/ghsProduct', query: { id: ghsId, ghsId }, type: 2 })
    },
  })
}
