/*
 * Checks the delivery rule of a single customer on its way from the record into the form, through
 * the check and out to the backend.
 */
import { expect, it } from 'vitest'
import { homeFormOf, homeParams, whyNotSaved } from './homeRule'

/**
 * Its amounts differ from the zeros in own, so a value taken from the wrong side shows.
 */
const general = { status: 1, minAmount: 99, minNum: 3, unMeet: 0, unMeetFee: 15 }
const own = { homeRule: 1, home: 1, homeAmount: 0, homeNum: 0, homeUnMeet: 0, homeUnFee: 0 }

it('shows a rule of zeros as it is, and takes only what is missing from the shop', () => {
  expect(homeFormOf(own, general)).toEqual(own)
  expect(homeFormOf({ ...own, homeAmount: undefined }, general)).toEqual({ ...own, homeAmount: 99 })
  expect(homeFormOf({}, undefined)).toEqual({ ...own, homeRule: 0 })
})

// The emptied amount falls back to the saved 200, while the typed '4' is sent as text. The field
// home is not sent.
it('sends what is saved for an emptied field, and no fee where nothing is sold', () => {
  const saved = { ...own, homeAmount: 200, homeUnFee: 10 }
  const form = { ...saved, homeAmount: '', homeNum: '4', homeUnMeet: 2 }
  expect(homeParams(7, form, saved)).toEqual({
    id: 7,
    homeRule: 1,
    homeAmount: 200,
    homeNum: '4',
    homeUnMeet: 2,
    homeUnFee: 10,
  })
  expect(homeParams(7, { ...form, homeUnMeet: 1 }, saved).homeUnFee).toBe(0)
})

// Choice 0 names the fee freight and 2 packing; with 1 no fee is needed.
it.each([
  [{ homeAmount: '' }, '请填写最低消费金额'],
  [{ homeNum: '' }, '请填写最低消费扎数'],
  [{ homeUnFee: '' }, '请填写运费'],
  [{ homeUnFee: '', homeUnMeet: 2 }, '请填写包装费'],
  [{ homeUnFee: '', homeUnMeet: 1 }, ''],
  [{}, ''],
])('with %o says "%s"', (typed, text) => expect(whyNotSaved({ ...own, ...typed })).toBe(text))
