// @vitest-environment node
import { expect, it } from 'vitest'
import { picApi } from '../../src/api/pic'
import { openCounter, owner } from '../orders/testCounter'
import './pictures'

openCounter()

/**
 * A categoryId of -1 asks for the pictures of every category; a test may override it through the
 * query.
 */
const list = async (query = {}) => (await owner(picApi.getListB, { categoryId: -1, page: 1, ...query })).data

it('keeps what is said of a picture, and forgets its categories when none is left', async () => {
  const { list: rows, moreData } = await list()
  expect(moreData).toBeTruthy()
  const { id } = rows[3]!
  const remark = { picIdList: [id], name: '春日', price: '66.5', categoryIdList: [2, 3] }
  await owner(picApi.picRemark, remark)
  expect((await list({ categoryId: 3 })).list).toContainEqual(expect.objectContaining({ id, price: 66.5 }))
  await owner(picApi.picRemark, { ...remark, categoryIdList: [] })
  expect((await owner(picApi.getDetB, { id })).data.categoryIdList).toEqual([])
  // Number parsing by prefix would read this price as 12, so it shows that the whole text has to
  // be a sum of money.
  expect(await owner(picApi.picRemark, { ...remark, price: '12abc' })).toMatchObject({ code: 0 })

  await owner(picApi.picTop, { id })
  expect((await list()).list[0]!.id).toBe(id)
  await owner(picApi.picDel, { id })
  // The picture that was moved up is gone, so the one that led the list at the start leads it
  // again.
  expect((await list()).list[0]!.id).toBe(rows[0]!.id)
})
