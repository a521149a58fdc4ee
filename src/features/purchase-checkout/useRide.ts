import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { deliveryApi } from '@/api/delivery'
import { ghsApi } from '@/api/ghs'
import { purchaseApi } from '@/api/purchase'
import { readQuotes, type ShownQuote } from '@/components/places/quotes'
import { toast } from '@/platform/dialogs'
import type { Ride } from '@/records/purchaseTerms'
import type { Selection } from '@/selection'
import { carriedWeight } from '@/selection/money'

/** Who says what a runner costs: same-city platforms, the supplier's own tariff, or the supplier for a booking. */
export type RideBy = 'quotes' | 'tariff' | 'booking'

const failures: Record<RideBy, string> = {
  quotes: '没有获取到跑腿费用',
  tariff: '获取自定义运费失败',
  booking: '暂无跑腿可用',
}

/**
 * The ride of a purchase. Its fee and distance are those of the last answer alone: while one is on its way, and where none
 * has come, there is no ride. `by` says whom to ask, if anybody; `kept` knows which platform was chosen by hand.
 */
export function useRide(ghsId: number, cart: Selection, kept: { platform: string }, by: () => RideBy | undefined) {
  const quotes = shallowRef<ShownQuote[]>([])
  const chosen = shallowRef<ShownQuote>()
  const told = shallowRef<Ride>()
  /** What stands in the place of quotes. */
  const note = ref('')
  let round = 0

  async function askQuotes() {
    const { allPrice: totalPrice, selectList } = cart
    const { data } = await deliveryApi.allDeliveryQuotes({ ghsId, totalPrice, weight: 1, selectList, remark: '' })
    return readQuotes(data.deliveryList ?? [])
  }

  async function askFee(way: RideBy): Promise<Ride> {
    if (way === 'tariff') {
      const { data } = await ghsApi.calcCustomPtFee({ id: ghsId, sendType: 2 })
      return { fee: Number(data.sendCost) || 0, distance: Number(data.distance) || 0 }
    }
    const { data } = await purchaseApi.freight({ ghsId, weight: carriedWeight(cart.selectList) })
    return { fee: Number(data.fee) || 0, distance: 0 }
  }

  async function load() {
    const mine = ++round
    const way = by()
    quotes.value = []
    chosen.value = told.value = undefined
    note.value = way ? '正在获取运费...' : ''
    if (!way) return
    try {
      const answer = way === 'quotes' ? await askQuotes() : await askFee(way)
      if (mine !== round) return
      note.value = ''
      if (!Array.isArray(answer)) return void (told.value = answer)
      const able = answer.filter(({ isAble }) => isAble)
      quotes.value = answer
      chosen.value = able.find(({ en_name }) => en_name === kept.platform) ?? able[0]
      if (!chosen.value) toast((note.value = '暂无跑腿可用'))
    } catch (reason) {
      if (mine === round) toast((note.value = failures[way]))
      throw reason
    }
  }
  watch(by, load)

  return reactive({
    quotes,
    chosen,
    note,
    load,
    ride: computed<Ride | undefined>(() =>
      chosen.value
        ? { fee: chosen.value.priceNumber, distance: Number(chosen.value.distance) || 0 }
        : (told.value ?? undefined),
    ),
    choose(quote: ShownQuote) {
      if (!quote.isAble) return
      chosen.value = quote
      kept.platform = quote.en_name
    },
  })
}
