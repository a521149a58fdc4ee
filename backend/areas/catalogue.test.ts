// @vitest-environment node
import { beforeAll, expect, it } from 'vitest'
import { itemApi } from '../../src/api/item'
import './catalogue'
import { openShops, signIn } from '../testing'

beforeAll(openShops)

it('keeps a remark until it is cleared', async () => {
  const owner = await signIn()
  const first = async () => (await owner(itemApi.getItemList)).data.list[0]!
  const { id } = await first()
  await owner(itemApi.updateItemRemark, { id, itemRemark: ' 花头大 ' })
  expect(await first()).toMatchObject({ id, itemRemark: '花头大' })
  await owner(itemApi.clearItemRemark, { id })
  expect(await first()).toMatchObject({ id, itemRemark: '' })
})
