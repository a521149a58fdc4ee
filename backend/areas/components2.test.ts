// @vitest-environment node
import { beforeAll, expect, it } from 'vitest'
import { ghsApi } from '../../src/api/ghs'
import { hbApi } from '../../src/api/hb'
import { itemApi } from '../../src/api/item'
import { shopCouponApi } from '../../src/api/shop-coupon'
import { openShops, signIn } from '../testing'

// The books are opened once, so both tests share them and the second sees what the first left.
beforeAll(openShops)

it('keeps a remark until it is cleared', async () => {
  const owner = await signIn()
  // Fetches the list anew at each call, so the checks read what the server holds.
  const first = async () => (await owner(itemApi.getItemList)).data.list[0]!
  const { id } = await first()
  await owner(itemApi.updateItemRemark, { id, itemRemark: ' 花头大 ' })
  // The blanks around the remark are trimmed on saving.
  expect(await first()).toMatchObject({ id, itemRemark: '花头大' })
  await owner(itemApi.clearItemRemark, { id })
  expect(await first()).toMatchObject({ id, itemRemark: '' })
})

it('gives the welcome red packet of a supplier once', async () => {
  const owner = await signIn()
  const { id: ghsId } = (await owner(ghsApi.getList)).data.list[0]!
  // The awaits inside the array run one after the other, so the second request starts when the
  // first gift has been given. It is refused with 0, and one coupon remains.
  const codes = [await owner(hbApi.getNewGift, { ghsId }), await owner(hbApi.getNewGift, { ghsId })].map(
    ({ code }) => code,
  )
  expect(codes).toEqual([1, 0])
  expect((await owner(shopCouponApi.shopCouponList, { ghsId })).data).toMatchObject({ list: [{ ghsId }], totalNum: 1 })
})
