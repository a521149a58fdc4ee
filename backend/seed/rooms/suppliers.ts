import type { Supplier } from '../../../src/records/supplier'
import { addSupplier, newSupplier } from '../../people/suppliers'
import { newId } from '../../shop'
import { buyers, seed } from '../seeds'

/** One of every kind that the purchase pages tell apart. Shop 505 is only found by an invitation or nearby. */
const terms: Record<number, Partial<Supplier>> = {
  501: {
    customWlName: '德邦物流',
    grantsDebt: 1,
    superWx: '/static/goods/service-code.png',
    telephone2: '057188880501',
  },
  502: {
    buyNotice: 1,
    miniKilo: 5,
    kiloFee: 3,
    pfLevel: 1,
    afterSaleRule: { refundMustImg: 1 },
    openKmCg: 1,
    presell: 1,
    openIntraCity: 0,
    needAddPackFreight: 1,
    kmPackCost: [
      { num: 10, amount: 10 },
      { num: 30, amount: 20 },
    ],
    transCost: [
      { sign: 0, perKiloCost: 3 },
      { sign: 1, perKiloCost: 6 },
      {
        sign: 2,
        option: [
          { num: 20, amount: 60 },
          { num: 60, amount: 140 },
        ],
      },
      { sign: 3, perKiloCost: 8 },
      { sign: 4, perKiloCost: 1 },
    ],
  },
  503: {
    grantsDebt: 1,
    useNewShMethod: 1,
    giveLevel: 2,
    cutStyle: 1,
    cutAmount: 0.9,
    meetNum: 20,
    meetAmount: 500,
  },
  504: { isOpen: 0, useNewShMethod: 1 },
  506: { passStatus: 0 },
}
/** These have known the shop for long. */
const old = { new: 0, hasCg: 1 }

seed(
  'suppliers',
  (shop) => {
    for (const [shopId, own] of Object.entries(terms)) {
      Object.assign(addSupplier(shop, Number(shopId))!, Number(shopId) < 505 && old, own)
    }
    // A stall in the market has no shop in the app.
    shop.suppliers.push(
      newSupplier(newId(), {
        name: '早市老周',
        telephone: '13900000509',
        live: 0,
        grantsDebt: 1,
        afterSaleRule: { afterSale: 0 },
      }),
    )
  },
  buyers,
)
