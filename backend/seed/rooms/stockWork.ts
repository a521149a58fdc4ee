/*
 * Writes a history of write-offs and split bundles, one of each for every week from twelve weeks
 * ago until today. Each piece of work first brings in the stems it is going to use and then books
 * the loss or the split at the same moment. Going from old to new puts the latest one at the end,
 * where the page parameters look for it.
 */
import { split, splits, writeOff, writeOffs } from '../../stock/losses'
import { byHand } from '../../stock/materials'
import { moveStems } from '../../stock/stock'
import { at } from '../../time'
import { dateAgo } from '../random'
import { openWith, seed } from '../seeds'
import './materialStates'

const remarks = ['', '运输压坏', '开过头了', '灰霉', '']

/** Three months of flowers that broke or wilted, and of bundles that were opened to sell single stems. */
seed('stockWork', (shop, { between, pick }) => {
  const [owner, assistant = owner!] = shop.staff
  // `at` is the place among all materials, deleted ones included, so fewer than eleven may pass by
  // that rule.
  const flowers = shop.materials.filter(
    ({ delStatus, partAcceptItem }, at) => !delStatus && (at < 11 || partAcceptItem),
  )
  for (let week = 12; week >= 0; week--) {
    for (const work of [writeOff, split]) {
      const { name: staffName } = week % 2 ? owner! : assistant
      // The set drops a flower that was picked twice, so three picks can leave one or two lines.
      const chosen = new Set(Array.from({ length: between(1, 3) }, () => pick(flowers)))
      // A line counts either bundles or stems, and the other number is null. In week 8 all lines
      // of a write-off are in stems, in week 7 only a third one.
      const lines = [...chosen].map(({ id: productId }, index) => {
        // Now and then it is only a few stems.
        const stemsOnly = work === writeOff && (week % 4 === 0 || index === 2)
        return { productId, bigNum: stemsOnly ? null : between(1, 2), smallNum: stemsOnly ? between(2, 8) : null }
      })
      at(dateAgo(week * 7, 8, between(0, 50)), () => {
        // What leaves had been bought beyond what stands on the shelves today.
        for (const flower of chosen) {
          if (work === split && !flower.partAcceptItem) continue
          const { bigNum, smallNum } = lines.find(({ productId }) => productId === flower.id)!
          // Two bundles of a flower with ratio 20 bring in 40 stems.
          moveStems(shop, flower, (bigNum ?? 0) * flower.ratio + (smallNum ?? 0), byHand('早市进货', staffName))
        }
        work(shop, { product: lines, remark: pick(remarks) }, staffName)
      })
    }
  }
})

openWith({
  '/admin/breakage/info': (shop) => ({ orderSn: writeOffs(shop).at(-1)!.orderSn }),
  '/admin/part/info': (shop) => ({ orderSn: splits(shop).at(-1)!.orderSn }),
  '/admin/part/result': (shop) => ({ orderSn: splits(shop).at(-1)!.orderSn }),
  '/admin/billing/freeRefund': ({ customers }) => ({ customId: customers[2]!.id, customName: customers[2]!.name }),
  '/admin/billing/freeRefundConfirm': ({ customers }) => ({
    customId: customers[2]!.id,
    customName: customers[2]!.name,
  }),
})
