// @vitest-environment node
import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, it } from 'vitest'
import { consoleApi } from '../../src/api/console'
import { itemApi } from '../../src/api/item'
import { orderApi } from '../../src/api/order'
import { type BookedBill, OrderStatus } from '../../src/records/order'
import { yuan } from '../../src/utils/money'
import { openDemoShops } from '../seed'
import { openState } from '../shop'
import { unitPrices } from '../stock/stock'
import { signIn } from '../testing'
import { counterBill, customerWith, openCounter, orderOf, owner, sell, shop } from './testCounter'
import { shipDue } from './timers'

openCounter()

// The two bundles show up in two units: the catalogue counts bundles and drops by 2, while the
// stock log counts stems and notes -40, so a bundle of this flower holds 20.
it('sells two bundles for cash: stock, income, the order and the catalogue agree at once', async () => {
  const income = async () => (await owner(consoleApi.consoleIndex)).data.todayData!.income!
  const stock = async () => (await owner(itemApi.getItemList, { search: 'HMG' })).data.list[0].stock
  // Both figures have to be read before the sale, as the checks below compare the same two readers
  // against them afterwards.
  const [before, held] = [await income(), await stock()]
  const bill = counterBill()
  const data = await sell(bill)
  expect(data).toMatchObject({ orderId: data.id, actPrice: bill.modifyPrice, status: 4, orderSn: expect.any(String) })
  // toBe compares exactly, so the sum goes through yuan first, as the sums of the order books do;
  // a bare floating-point sum could miss by a tiny fraction.
  expect(await income()).toBe(yuan(before + bill.modifyPrice))
  expect(await stock()).toBe(held - 2)
  expect((await owner(orderApi.getList, { page: 1 })).data.list[0].id).toBe(data.id)
  expect(shop.stockLog.at(-1)).toMatchObject({ num: -40, orderSn: data.orderSn })
})

// Each row is a bill as one page sends it, with numbers partly as strings and fields left out, and
// beside it the part of the order that must come of it. The sendType on an order may differ from
// the one on the bill: 3 becomes 2 in the handmade bill, and '2' becomes 0 in the customer's own.
it('takes the bills of all eight pages', async () => {
  const [rose, lily] = [shop.materials[0]!, shop.materials[16]!]
  // The bouquet is picked for having the same id as the rose, so the number alone can't tell a
  // goods from a flower. The product lines that sell the bouquet carry property 0.
  const bouquet = shop.goods.find(({ id }) => id === rose.id)!
  const customId = customerWith(0).id
  // bigPrice is for a bundle and smallPrice for a single stem, so one bundle and three stems come
  // to bigPrice + 3 * smallPrice.
  const { bigPrice, smallPrice } = unitPrices(rose)
  const json = JSON.stringify
  // The amounts in the rows hang together: two bouquets at 168 make 336, and 10 for delivery gives
  // 346. In the handmade bill 186 - 168 - 10 leaves 8, which the order holds as its packing fee.
  // Three at 19.9 make the 59.7 that is left as debt.
  const bills: [string, Record<string, unknown>, Record<string, unknown>][] = [
    ['counter', counterBill({ sendType: 0 }), { status: 2, sendType: 0, actPrice: bigPrice * 2 }],
    [
      'calculator',
      {
        zjGathering: 1,
        isCashier: 1,
        lsGoodsPrice: 88,
        modifyPrice: 88,
        hasPay: 1,
        payWay: 4,
        cash: 100,
        sendType: 1,
        getGoods: 1,
        dealPrice: 1,
        customId: 0,
        version: 3,
      },
      { status: 4, actPrice: 88, cash: 88, itemInfoList: [] },
    ],
    [
      'goods at the counter',
      {
        orderType: 1,
        payWay: 1,
        sendType: 1,
        sendCost: '10',
        modifyPrice: '346.00',
        goodsInfo: json([{ goodsId: bouquet.id, goodsStyleId: 0, goodsNum: 2 }]),
      },
      { status: 2, payWay: 1, goodsPrice: 336, sendCost: 10, discountAmount: 0 },
    ],
    [
      'a goods just added',
      {
        orderType: 1,
        version: 3,
        hasPay: 0,
        payWay: 0,
        num: 3,
        sendType: 2,
        modifyPrice: 9.9,
        dealPrice: 1,
        customId,
        needWork: 1,
        product: json([
          { productId: bouquet.id, bigNum: 3, smallNum: null, property: 0, num: 3, unitType: 0, unitPrice: '3.3' },
        ]),
      },
      { status: 1, sendType: 2, hasWork: 1, goodsPrice: 9.9 },
    ],
    [
      'a customer on their own',
      {
        shopId: 1,
        customId: 1,
        nickname: '小满',
        mobile: '13911112222',
        sendType: '2',
        receiveProvince: '浙江省',
        receiveCity: '杭州市',
        receiveAddress: '运河天地',
        receiveFloor: '3楼',
        sendTime: '2030-05-01 16:00',
        product: json([{ productId: rose.id, num: 1, smallNum: 3 }]),
      },
      {
        status: 1,
        sendType: 0,
        customName: '小满',
        reachDate: '2030-05-01',
        reachPeriod: '16:00',
        goodsPrice: yuan(bigPrice + 3 * smallPrice),
        fullAddress: '浙江省杭州市运河天地3楼',
      },
    ],
    [
      'made by hand',
      {
        hasPay: 1,
        payWay: 0,
        sendCost: '10',
        modifyPrice: 186,
        sendType: 3,
        bookName: '游客',
        product: json([{ productId: bouquet.id, num: 1, unitPrice: 168, unitType: 0, property: 0 }]),
      },
      { status: 2, sendType: 2, customName: '游客', goodsPrice: 168, packingFee: 8 },
    ],
    [
      'a bouquet to a photo',
      {
        fromType: '3',
        hasPay: 2,
        payWay: 0,
        sendCost: '',
        cover: 'uploads/a.jpg',
        num: '3',
        flowerNum: 33,
        sendType: 1,
        unitGoodsPrice: '19.9',
        modifyPrice: '59.70',
        name: '花束',
        kindName: '花束',
        customId,
        needWork: 1,
        version: 3,
        bookName: '王',
      },
      { status: 2, sendType: 1, payWay: 3, remainDebtPrice: 59.7, hasWork: 1, fromType: 3 },
    ],
    [
      'from a selection',
      {
        orderType: 2,
        packingFee: '5',
        sendCost: '',
        customId,
        payWay: 0,
        product: json([{ productId: lily.id, bigNum: 1, smallNum: 0 }]),
      },
      { status: 1, sendType: 0, actPrice: unitPrices(lily).bigPrice + 5, packingFee: 5 },
    ],
  ]
  // The bills are sold one after another in the same shop, so each finds the stock that the ones
  // before it have left.
  for (const [name, bill, expected] of bills) {
    // The name is the message of a failed check and tells which page's bill went wrong.
    // toMatchObject looks only at the fields that are listed.
    expect(orderOf((await sell(bill)).id), name).toMatchObject(expected)
  }
})

// The requestId is the name of a bill. Sending a bill again under it must not make a second order,
// whether the content is the same or has changed.
it('books a bill once, and says what it was booked as when another one comes under its name', async () => {
  const bill = counterBill({ requestId: 'a' })
  const first = await owner(orderApi.createOrder, bill)
  expect(await owner(orderApi.createOrder, bill)).toEqual(first)
  // The remark differs but the name doesn't: the answer leads to the first order, and its words
  // give the amount that was booked then.
  const noted = await owner(orderApi.createOrder, { ...bill, remark: '勿按门铃' })
  expect(noted.data.id).toBe(first.data.id)
  expect(noted.known!.words).toContain(`¥${bill.modifyPrice}`)
  // Under a new name the very same content is another sale.
  expect((await sell({ ...bill, requestId: 'b' })).id).not.toBe(first.data.id)

  // Called off since, it isn't what is asked for now.
  orderOf(first.data.id!).status = OrderStatus.cancelled
  expect((await owner(orderApi.createOrder, bill)).known!.words).toContain('已取消')
})

// A bill with a shopId comes from a customer, so its prices, payment and delivery cost are only
// claims. A wrong total is answered with the right one, and the order is made once the customer
// sends that.
it('takes a customer’s own order once, at the shop’s prices and unpaid, whatever it says', async () => {
  const [rose] = shop.materials
  const product = JSON.stringify([{ productId: rose!.id, num: 2, smallNum: 0, unitPrice: 0.01, property: 1 }])
  const order = { shopId: 1, nickname: '小满', mobile: '13911112222', sendType: '1', product, requestId: 'a' }
  // The line claims 0.01 for each of two bundles; what counts is twice the shop's own bundle
  // price.
  const price = unitPrices(rose!).bigPrice * 2
  const raised = { code: 0, msg: expect.stringContaining(`¥${price}`), data: { price } }
  expect(await owner(orderApi.createOrder, { ...order, modifyPrice: 0.01 })).toMatchObject(raised)
  expect(await owner(orderApi.createOrder, { ...order, shopId: 99 })).toMatchObject({ code: 0, msg: '门店不存在' })
  // The name 'a' is still free here, since the refused attempts above booked nothing. hasPay and
  // cash are sent along to show that the order stays unpaid all the same.
  const { id } = await sell({ ...order, hasPay: 1, modifyPrice: price, cash: 0.01 })
  expect(orderOf(id)).toMatchObject({ status: 1, payStatus: 0, orderPrice: price })
  // This one states no total at all, yet it gets the order that is already booked under 'a'.
  expect((await sell(order)).id).toBe(id)
  expect((await sell({ ...order, requestId: 'b' })).id).not.toBe(id)

  // Coordinates and sendSide come as strings, as a form sends them. In platformFee side 2 costs 9
  // yuan for three kilometres and 2 for each one begun after that, so 4.2 km would cost 9 + 2 * 2
  // = 13.
  const place = { sendType: '3', sendSide: '2', receiveAddress: '会展中心', receiveLong: '120.2', receiveLat: '30.23' }
  const { data } = await owner(orderApi.freight, place)
  // The zero delivery costs in the bill must not win over the fee that was quoted for the same
  // place.
  const sent = await sell({ ...order, ...place, requestId: 'c', sendCost: 0, customSendCost: 0, reductionRule: 2 })
  expect(data.sndCost).toBeGreaterThan(0)
  expect(orderOf(sent.id).sendCost).toBe(data.sndCost)
  // When the shop delivers, the agreed total has to cover the flowers and the delivery together.
  const byShop = { ...order, ...place, sendType: '2', sendCost: data.sndCost, modifyPrice: yuan(price + data.sndCost) }
  expect(orderOf((await sell({ ...byShop, requestId: 'e' })).id)).toMatchObject({ sendType: 0, sendCost: data.sndCost })
  // 'Infinity' turns into a number that isn't zero, so it gets past a check for a missing place.
  // platformFee asks for distance <= 100, which neither NaN nor Infinity meets; asking for
  // distance > 100 to refuse would let NaN through.
  const nowhere = { ...order, ...place, requestId: 'd', receiveLat: 'Infinity' }
  expect(await owner(orderApi.createOrder, nowhere)).toMatchObject({ code: 0, msg: '超出配送范围' })
})

// Two limits work side by side here: three orders waiting for payment at a time, and ten cancelled
// in a day. The owner is held by neither when placing the same order at the end.
it('keeps three unpaid orders of a stranger at most, and short ones, and lets them cancel ten a day', async () => {
  const stranger = await signIn('13800000003')
  const line = { productId: shop.materials[0]!.id, smallNum: 1 }
  const order = { shopId: 1, nickname: '小满', mobile: '13911112222', sendType: '1', product: JSON.stringify([line]) }
  const place = (own = {}) => stranger(orderApi.createOrder, { ...order, ...own })
  const full = { code: 0, msg: '您在这家店有3单还没付款，请先联系店家收款或取消' }

  // One valid line a thousand times over: it is the length of the list that is refused, not the
  // flower.
  const endless = JSON.stringify(Array(1000).fill(line))
  expect(await place({ product: endless })).toMatchObject({ code: 0, msg: '请重新选择花材' })
  expect(await place({ remark: '满'.repeat(9000) })).toMatchObject({ code: 0, msg: '文字太长，最多1000字' })
  expect(await place({ nickname: '满'.repeat(51) })).toMatchObject({ code: 0, msg: '文字太长，最多50字' })
  expect(await place({ sendTime: '2026-01-01 08:40' })).toMatchObject({ code: 0, msg: '时间已过，请重新选择' })
  const { data } = await place()
  // With the order placed just before, which has no requestId, these two make three unpaid ones.
  for (const requestId of ['a', 'b']) expect(await place({ requestId })).toMatchObject({ code: 1 })
  expect(await place()).toMatchObject(full)
  // The last one again, after a lost reply.
  expect(await place({ requestId: 'b' })).toMatchObject({ code: 1 })
  // Cancelling by the shop frees one of the three places, but it also counts as the first of the
  // stranger's ten for the day.
  await owner(orderApi.cancelOrder, { id: data.id })
  expect(await place()).toMatchObject({ code: 1 })
  expect(await place()).toMatchObject(full)

  // The newest unpaid order is looked up afresh each time, because the one found before has been
  // cancelled by then.
  const cancelLast = () =>
    stranger(orderApi.cancelOrder, { id: shop.orders.findLast(({ status }) => status === 1)!.id })
  // Nine cancellations here and the owner's one above make ten. After the ninth no order is
  // placed, so only two are unpaid and the refusal that follows can come only from the daily
  // limit.
  for (let cancelled = 1; cancelled < 10; cancelled++) {
    expect(await cancelLast()).toMatchObject({ code: 1 })
    if (cancelled < 9) expect(await place()).toMatchObject({ code: 1 })
  }
  expect(await place()).toMatchObject({ code: 0, msg: '您今天已取消10单，请联系店家下单' })
  expect(await owner(orderApi.createOrder, order)).toMatchObject({ code: 1 })
})

// Moving the first order to the end changes which one is last in the list. A number worked out
// from the last entry alone could then be given out twice.
it('gives no two orders of a day the same number, whatever has been written down since', async () => {
  await sell(counterBill())
  shop.orders.push(shop.orders.shift()!)
  await sell(counterBill())
  // The day belongs to the key, since sendNum has to be unique only within one day.
  const numbers = shop.orders.map(({ addTime, sendNum }) => `${addTime.slice(0, 10)} ${sendNum}`)
  expect(new Set(numbers).size).toBe(numbers.length)
})

it('has every bill that it has answered after a power cut', async () => {
  // A new directory each time means that the file doesn't exist yet, so the first opening fills it
  // with the demo shops.
  const file = join(mkdtempSync(join(tmpdir(), 'shop-')), 'shop.jsonl')
  openState(file, openDemoShops)
  // This owner hides the imported one within the test and is signed in to the books that have just
  // been opened.
  const owner = await signIn()
  const bill = { zjGathering: 1, modifyPrice: 60, hasPay: 1, payWay: 4 }
  const { id, orderSn } = (await owner(orderApi.createOrder, bill)).data as BookedBill
  // Opening the file again stands for the restart. Nothing waits between the reply and this line,
  // so a bill must be on disk by the time it is answered. The second argument fails the test if
  // new shops are made instead of the old ones being read.
  openState(file, () => expect.unreachable('opens new shops'))
  expect((await owner(orderApi.getDetail, { id })).data).toMatchObject({ orderSn, payStatus: 1 })
})

it('tells whoever orders with a phone number nothing about its owner', async () => {
  // The customer must have an address, or the search for it in the answers below would prove
  // nothing.
  const { id: customId, mobile, address } = shop.customers.find(({ address }) => address)!
  const stranger = await signIn('13800000003')
  const product = JSON.stringify([{ productId: shop.materials[0]!.id, num: 1 }])
  const { data } = await stranger(orderApi.createOrder, { shopId: 1, nickname: '小满', mobile, sendType: '2', product })
  const order = orderOf(data.id!)
  // The order is tied to the owner of the number inside the shop, which is why what the stranger
  // gets to see has to be held back.
  expect(order.customId).toBe(customId)
  // An order can be read by its id or by its id and salt; both ways must keep quiet.
  const seen = [
    await stranger(orderApi.getDetail, { id: order.id }),
    await stranger(orderApi.getOrderInfo, { id: order.id, salt: order.salt }),
  ]
  for (const { data } of seen) {
    expect(data).toMatchObject({ customName: '小满', customMobile: mobile, customAddress: '', lat: '', address: '' })
    // Each would be refused.
    expect(data.buttonList).toEqual([])
    // The whole answer is searched as text, so the address would be found in whichever field it
    // turned up.
    expect(JSON.stringify(data)).not.toContain(address)
  }
})

it('names the colours that were picked of a mixed flower', async () => {
  const mixed = shop.materials.find(({ variety }) => variety === 1)!
  const list = [
    { id: 1, num: '2' },
    { id: 3, num: 1 },
  ]
  const xj = JSON.stringify([{ ptItemId: String(mixed.itemId), list }])
  // The picked colours, 2 and 1, add up to the three bundles on the line.
  const { id } = await sell(counterBill({ xj, dealPrice: 1 }, { productId: mixed.id, bigNum: 3, num: 3 }))
  expect(orderOf(id).itemInfoList[0]!.name).toBe(`${mixed.name}（红色2，白色1）`)
})

// Without dealPrice a differing price is a question, not a sale: the answer lists the shop's price
// beside the one on the bill. The same bill with dealPrice 1 is then booked at 20, two bundles at
// 10.
it('asks about prices that are not the shop’s own, and books nothing until they are agreed', async () => {
  const [orders, stems] = [shop.orders.length, shop.materials[0]!.stems]
  const bill = counterBill({ modifyPrice: 20 }, { unitPrice: 10 })
  const { data } = await owner(orderApi.createOrder, bill)
  const { name } = shop.materials[0]!
  expect(data).toEqual({
    respondType: 'priceError',
    diff: [{ name, price: unitPrices(shop.materials[0]!).bigPrice, kdPrice: 10 }],
  })
  // Both the number of orders and the stems must be as before, since asking must not set any stock
  // aside.
  expect([shop.orders.length, shop.materials[0]!.stems]).toEqual([orders, stems])
  expect((await owner(orderApi.createOrder, { ...bill, dealPrice: 1 })).data).toMatchObject({ actPrice: 20 })
})

it('refuses what cannot be right, and leaves the books alone', async () => {
  const { id } = customerWith(50)
  // The shop's own timers may run meanwhile, and the first time leaves a trace.
  shipDue()
  // The shop is kept as text, so a change in any field that it writes out shows up, even one that
  // a refused bill made before it was turned down.
  const before = JSON.stringify(shop)
  const bills: [Record<string, unknown>, string][] = [
    [counterBill({ hasPay: 2 }), '请先选择客户'],
    [counterBill({ hasPay: 4 }), '请先选择客户'],
    [counterBill({ hasPay: 4, customId: id }), '客户余额不足'],
    [counterBill({ modifyPrice: '' }), '收款金额必须大于0'],
    [counterBill({ modifyPrice: '1.2.3' }), '收款金额必须大于0'],
    [counterBill({ hbId: 4001, customId: id }), '红包已失效，请重新选择'],
    [counterBill({ dealPrice: 1 }, { bigNum: 5000, num: 5000 }), expect.stringContaining('库存不足')],
    [counterBill({}, { bigNum: -1 }), '数量错误'],
    [counterBill({}, { productId: 1 }), '花材不存在'],
    [{ orderType: 2, product: '[]', modifyPrice: 5 }, '请选择花材'],
  ]
  for (const [bill, msg] of bills) expect(await owner(orderApi.createOrder, bill)).toMatchObject({ code: 0, msg })
  expect(JSON.stringify(shop)).toBe(before)
})

it('sells no flower that a colleague has deleted since, but leaves it on an order that has it', async () => {
  const [rose, pink] = [shop.materials[0]!, shop.materials[1]!]
  const waiting = await sell(counterBill({ hasPay: 0 }))
  rose.delStatus = 1
  const deleted = { code: 0, msg: `${rose.name}已删除`, gone: [rose.id] }
  // The flower is refused with book set or not, and gone names its id in both cases.
  for (const book of [0, 1]) expect(await owner(orderApi.createOrder, counterBill({ book }))).toMatchObject(deleted)

  const change = (...ids: number[]) => {
    const product = JSON.stringify(ids.map((productId) => ({ productId, bigNum: 1, smallNum: 0 })))
    return owner(orderApi.chooseOrderProductApi, { id: waiting.id, product })
  }
  // The rose was on the order before it was deleted, so it may stay when another flower joins it.
  // Once a change has left it out, it can't come back, as the last call shows.
  expect(await change(rose.id, pink.id)).toMatchObject({ code: 1 })
  expect(await change(pink.id)).toMatchObject({ code: 1 })
  expect(await change(rose.id)).toMatchObject(deleted)
})

it('counts bundles and stems of one flower on two lines against the same stock', async () => {
  const rose = shop.materials[0]!
  const { smallPrice } = unitPrices(rose)
  // With 20 stems to a bundle, 45 stems are two bundles and five stems. Two bundles and six stems
  // need 46 and fail, though each line alone would fit; with five stems it comes out at exactly 0.
  rose.stems = 45
  const bill = (...counts: [bigNum: number, smallNum: number][]) => {
    const product = counts.map(([bigNum, smallNum]) => ({ productId: rose.id, bigNum, smallNum, property: 1 }))
    return { ...counterBill(), product: JSON.stringify(product) }
  }
  // sell throws when a bill is refused, unlike a call through owner, which hands back code 0 and
  // the message.
  await expect(sell(bill([2, 0], [0, 6]))).rejects.toThrow('库存不足，只剩2扎5支')
  await expect(sell(bill([3, 0]))).rejects.toThrow('只剩2扎5支')
  const data = await sell(bill([2, 0], [0, 5]))
  expect(rose.stems).toBe(0)
  await expect(sell(bill([1, 0]))).rejects.toThrow(`${rose.name}没有库存了`)
  expect(orderOf(data.id).itemInfoList.map(({ unitName, num, unitPrice }) => [unitName, num, unitPrice])).toEqual([
    ['扎', 2, unitPrices(rose).bigPrice],
    ['支', 5, smallPrice],
  ])
})

it('changes the flowers of an unpaid order at the prices that were agreed on', async () => {
  const [rose, pink] = [shop.materials[0]!, shop.materials[1]!]
  rose.stems = 45
  // The unpaid order takes its two bundles at once: 45 - 40 leaves 5 stems.
  const { id } = await sell(counterBill({ hasPay: 0, dealPrice: 1, modifyPrice: 60 }, { unitPrice: 30 }))
  const reset = (roses: number) => {
    const product = [
      { productId: rose.id, bigNum: roses, smallNum: 0 },
      { productId: pink.id, bigNum: 1, smallNum: 2 },
    ]
    return owner(orderApi.chooseOrderProductApi, { id, product: JSON.stringify(product) })
  }
  // The order's own 40 stems count as available for its change, but 5 + 40 is still short of the
  // 60 for three bundles. The refusal must leave the 5 as they were; with one bundle it is 45 - 20
  // = 25.
  expect(await reset(3)).toMatchObject({ code: 0 })
  expect(rose.stems).toBe(5)
  expect(await reset(1)).toMatchObject({ code: 1 })
  const { bigPrice, smallPrice } = unitPrices(pink)
  expect(rose.stems).toBe(25)
  // The rose keeps the 30 that was agreed on, while the pink one, new on the order, comes in at
  // the shop's own prices.
  expect(orderOf(id).actPrice).toBe(yuan(30 + bigPrice + 2 * smallPrice))
})

it('works out the discounts anew when the flowers of an order change', async () => {
  const [rose] = shop.materials
  rose!.stems = 1000
  const member = customerWith(0)
  member.discount = 0.88
  const packet = shop.redPackets.find(({ status }) => status === 0)!
  // The packet takes off 10 yuan, but only from 60 yuan of flowers on.
  Object.assign(packet, { customId: member.id, amount: 10, minConsume: 60 })
  // Each order starts with two bundles at 50, so 100 before discounts, and the modifyPrice in each
  // call says what became of that.
  const sellAt = (own: object) =>
    sell(
      counterBill({ hasPay: 0, dealPrice: 1, skipMemberDiscount: 1, customId: member.id, ...own }, { unitPrice: 50 }),
    )
  const change = async (id: number, bigNum: number) => {
    const product = JSON.stringify([{ productId: rose!.id, bigNum, smallNum: 0 }])
    expect(await owner(orderApi.chooseOrderProductApi, { id, product })).toMatchObject({ code: 1 })
    return orderOf(id).actPrice
  }

  const plain = await sellAt({ modifyPrice: 88 })
  member.discount = 1
  // The member's discount is gone by now, yet the order keeps the rate it was sold at: 150 * 0.88
  // = 132 and 50 * 0.88 = 44. The two changes run in this order, on the same order.
  expect([await change(plain.id, 3), await change(plain.id, 1)]).toEqual([132, 44])
  expect(orderOf(plain.id)).toMatchObject({ discountAmount: 6, packingFee: 0 })

  member.discount = 0.88
  // 98 is 88 for the flowers and 10 on top. The 10 stays as it is when the flowers change: 132 +
  // 10 = 142.
  const wrapped = await sellAt({ modifyPrice: 98 })
  expect(await change(wrapped.id, 3)).toBe(142)
  // A rate set by hand goes before the member's: 150 * 0.7 = 105.
  const byHand = await sellAt({ modifyPrice: 70, discountRate: 0.7 })
  expect(await change(byHand.id, 3)).toBe(105)
  // An impossible rate is not taken over; the amounts give 0.88 again, and so 132.
  const byNobody = await sellAt({ modifyPrice: 88, discountRate: 1e300 })
  expect(await change(byNobody.id, 3)).toBe(132)

  // The packet comes off before the discount: (100 - 10) * 0.88 = 79.2. One bundle at 50 is below
  // the packet's minimum of 60, so the order loses it and costs 50 * 0.88 = 44, and the customer
  // can use the packet again.
  const withPacket = await sellAt({ modifyPrice: 79.2, hbId: packet.id })
  expect(await change(withPacket.id, 1)).toBe(44)
  expect(packet).toMatchObject({ status: 0, orderId: 0 })
  expect(orderOf(withPacket.id)).toMatchObject({ hbId: 0, hbAmount: 0 })
})
