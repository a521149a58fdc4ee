import { reactive, ref, shallowRef } from 'vue'
import type { Reply } from '@/api/endpoint'
import { purchaseApi } from '@/api/purchase'
import { rowOf } from '@/app/pages'
import { useRequestId } from '@/app/useRequestId'
import { useSubmit } from '@/app/useSubmit'
import { usePage } from '@/app/usePage'
import { confirmed, toast } from '@/platform/dialogs'
import { SendType } from '@/records/order'
import type { LimitBreach, PlacedPurchase, PurchaseForm, ShortPurchase } from '@/records/purchaseForm'
import { picksOf } from '@/selection/colours'
import { picksKey } from '@/selection/keys'
import { lists } from '@/selection'
import type { Purchase } from './usePurchase'

/** What is sent; `shownPrice` is what the buyer has read. */
function requestOf(purchase: Purchase, direct: 0 | 1, shownPrice: number): PurchaseForm {
  const { book, cart, form, supplier, coupon, ride } = purchase
  const product = cart.selectList.map(({ id, bigCount, smallCount, classId, itemId, weight, name }) => ({
    productId: id,
    bigNum: bigCount,
    smallNum: smallCount,
    classId,
    itemId,
    weight,
    ...(!book && { name }),
  }))
  const common = { ...form, product: JSON.stringify(product), ghsId: supplier!.id, shownPrice }
  if (book) return { ...common, sendCost: 0, hbId: 0, xj: '[]', book: 1 }

  const colours = picksOf(picksKey(lists.ghsCart, supplier!.id), cart.selectList)
  const rides = form.sendType === SendType.runner
  return {
    ...common,
    getType: rides ? 1 : 2,
    hbId: coupon.hbId,
    xj: JSON.stringify(colours.length ? colours : ''),
    itemTotalAmount: cart.allPrice,
    version: 10,
    direct,
    ...(rides &&
      ride.chosen && {
        deliveryPlatform: ride.chosen.en_name,
        deliveryPrice: ride.chosen.priceNumber,
        deliveryDistance: Number(ride.chosen.distance) || 0,
        deliveryBracketContent: ride.chosen.bracketContent,
      }),
  }
}

const lost = { code: 0, msg: '提交失败，请重试', data: undefined }

/** Where an order is paid. */
async function payPage(): Promise<string> {
  const path = '/pagesPurchase/wechatPay'
  return (await rowOf(path)) ? path : '/pagesPurchase/purDetails'
}

/** Orders what the cart holds, once, and leads on to paying. Whatever is refused leaves cart and choices as they are. */
export function useOrder(purchase: Purchase) {
  const { book, cart } = purchase
  const { leadOn } = usePage()
  /** The flower of which the last answer said that it is too many. */
  const exceeded = shallowRef<LimitBreach>()
  /** What has run short, until the buyer decides. */
  const short = shallowRef<ShortPurchase>()
  const shortShown = ref(false)

  const place = useRequestId(purchaseApi.createOrder, cart)

  const submit = useSubmit(async (direct: 0 | 1 = 0, price: number = purchase.total) => {
    const hindrance = purchase.hindrance()
    if (hindrance) return toast(hindrance)
    if (!(await confirmed('确认提交？'))) return
    const config = { hideError: true, loading: true } as const
    const taken = cart.sending()
    const reply: Reply = (await place(requestOf(purchase, direct, price), config)) ?? lost
    const { code, data, msg } = reply
    if (reply !== lost) exceeded.value = code === -1 && Number(data?.productId) ? data : undefined
    if (code !== 1) {
      toast(msg || (exceeded.value ? '累计已超出限购数' : lost.msg))
      // What was refused was made of terms that have changed since. The next try says anew what is left.
      if (reply !== lost) shortShown.value = false
      if (reply !== lost && !exceeded.value) void purchase.refresh()
    } else if (data.hasLackError) {
      short.value = data
      shortShown.value = true
    } else {
      taken()
      const { orderSn, realPrice, id } = data as PlacedPurchase
      await leadOn(await payPage(), { orderSn, realPrice, id }, '下单成功')
    }
  })

  return reactive({ book, exceeded, short, shortShown, submit })
}
