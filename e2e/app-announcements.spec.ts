import { expect, signIn, test } from './fixtures'

test('a bill paid elsewhere is announced in the open app', async ({ page, request, backend }) => {
  const bound = page.waitForResponse(/\/ws\/bind/)
  await signIn(page, '/admin/common/result')
  await bound

  const announced = page.waitForRequest(/\/audio\/money\.wav/)
  const [rose] = await backend.shop('shops/0/materials')
  const line = { productId: rose.id, bigNum: 1, smallNum: 0, unitPrice: rose.skPrice, unitType: 0, num: 1, property: 1 }
  const bill = { orderType: 2, version: 3, fromType: 1, hasPay: 1, payWay: 4, sendType: 1, getGoods: 1 }
  const reply = await request.post('/api/order/create-order', {
    headers: { token: await page.evaluate(() => localStorage.getItem('token')!) },
    form: { ...bill, modifyPrice: rose.skPrice, product: JSON.stringify([line]) },
  })
  expect(await reply.json()).toMatchObject({ code: 1 })
  await announced
})
