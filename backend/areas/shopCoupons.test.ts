// @vitest-environment node
import { beforeAll, expect, it } from 'vitest'
import { ghsApi } from '../../src/api/ghs'
import { hbApi } from '../../src/api/hb'
import { shopCouponApi } from '../../src/api/shop-coupon'
import './shopCoupons'
import { openShops, signIn } from '../testing'

beforeAll(openShops)

it('gives the welcome red packet of a supplier once', async () => {
  const owner = await signIn()
  const { id: ghsId } = (await owner(ghsApi.getList)).data.list[0]!
  // The two requests run one after the other, as the second element isn't evaluated until the
  // first has been awaited. So the second finds the gift already taken.
  const codes = [await owner(hbApi.getNewGift, { ghsId }), await owner(hbApi.getNewGift, { ghsId })].map(
    ({ code }) => code,
  )
  expect(codes).toEqual([1, 0])
  const { list } = (await owner(shopCouponApi.shopCouponList, { ghsId, status: 1 })).data
  // Narrowed by name, since the supplier may have given other packets too. Exactly one may be
  // left.
  expect(list.filter(({ name }) => name.includes('到店红包'))).toMatchObject([{ ghsId }])
})
