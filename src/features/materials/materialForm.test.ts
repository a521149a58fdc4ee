/*
 * Tests the rules of the material form without any page around it. They cover prices that follow a
 * typed one, the texts that count as amounts, the reasons for refusing a form, and the limits a
 * loaded record is brought into. Several of the functions change the form they are given, so most
 * cases build their own with `formOf`.
 */
import { describe, expect, it } from 'vitest'
import {
  type Form,
  isValidAmount,
  newForm,
  priced,
  priceLinkage,
  readForm,
  tjLinkage,
  whyNotAdded,
  whyNotSaved,
} from './materialForm'

const formOf = (own: Partial<Form>): Form => ({ ...newForm(), ...own })
/**
 * Enough for a wholesale flower to be added; cases override single fields of it.
 */
const full: Partial<Form> = {
  name: '小菊',
  py: 'XJ',
  ratio: 20,
  classId: 3,
  images: ['a.png', 'b.png'],
  price: 10,
  hjPrice: 9,
  skPrice: 13,
}

describe('prices that follow the wholesale price', () => {
  // The default add-ons put retail 6 - 3 = 3 above the wholesale price and big customers 3 - 2 = 1
  // below it, so 10 gives 13 and 9. In the third case both would be 1 - 5 = -4, and what isn't
  // above 0 is left empty.
  it.each([
    [{ price: 10 }, 13, 9],
    [{ price: '12.25' }, 15.25, 11.25],
    [{ price: 1, skMore: 0, addPrice: 5, hjAddPrice: 0 }, '', ''],
    [{ price: '' }, '', ''],
  ])('%o', (own, skPrice, hjPrice) => {
    // The special of 4 is there to show that typing a price leaves specials alone.
    const form = formOf({ skDiscountPrice: 4, ...own })
    priceLinkage(form)
    expect(form).toMatchObject({ skPrice, hjPrice, skDiscountPrice: 4 })
  })

  it('only what is saved without one is on offer no more', () => {
    const offers = { discountPrice: 3, hjDiscountPrice: 2, skDiscountPrice: 4 }
    const [kept, free] = [10, 0].map((price) => formOf({ ...offers, price }))
    expect(priced(kept!, true)).toMatchObject(offers)
    expect(priced(free!, true)).toMatchObject({ discountPrice: 0, hjDiscountPrice: 0, skDiscountPrice: 0 })
    // `priced` answers with a copy, so the form being edited keeps its specials.
    expect(free).toMatchObject(offers)
    // A shop that sells retail only names its specials by themselves.
    expect(priced(free!, false)).toMatchObject(offers)
  })

  // The same steps apply, but a special never falls below 0.01: 0.5 - 1 is raised to it, as 0
  // would mean no offer. Without a wholesale special the others are 0.
  it.each([
    [2, 5, 1],
    ['0.5', 3.5, 0.01],
    ['', 0, 0],
  ])('a special of %s', (discountPrice, skDiscountPrice, hjDiscountPrice) => {
    const form = formOf({ discountPrice })
    tjLinkage(form)
    expect(form).toMatchObject({ discountPrice, skDiscountPrice, hjDiscountPrice })
  })
})

it('knows an amount', () => {
  for (const text of ['0', '0.5', '0.05', '9.99', '10', 10.25]) expect(isValidAmount(text)).toBe(true)
  for (const text of ['', '00', '01', '0.', '.5', '10.255', '-1', '1e3', ' 1', undefined]) {
    expect(isValidAmount(text)).toBe(false)
  }
})

it('says what a new flower lacks, and fills in what may be left open', () => {
  const why = (own: Partial<Form>, isWholesale = true) => whyNotAdded(formOf({ ...full, ...own }), isWholesale)
  expect(why({})).toBe('')
  // A dot left at the end is dropped before the check, though `isValidAmount` itself refuses "0.".
  expect(why({ cost: '50.' })).toBe('')
  expect(why({ ratio: 0 })).toBe('请填写几支装')
  expect(why({ weight: 0 })).toBe('请填写重量，最小0.1')
  expect(why({ classId: 0 })).toBe('请选择分类')
  expect(why({ stock: '2.555' })).toBe('请填写库存，没库存填0')
  expect(why({ discountPrice: 2, hjDiscountPrice: 0, skDiscountPrice: 5 })).toBe('特价栏要等于0，或全部大于0')
  expect(why({ price: '' })).toBe('请填写批发价')

  // With `ratioType` 1 the ratio may stay empty and becomes 10. The retail price is copied to the
  // others, and a new flower, whose id is 0, loses its add-ons.
  const retail = formOf({ ...full, price: '', hjPrice: '', skPrice: '12', ratio: '', ratioType: 1 })
  expect(whyNotAdded(retail, false)).toBe('')
  expect(retail).toMatchObject({ price: '12', hjPrice: '12', skMore: 0, addPrice: 0, ratio: 10, cover: 'a.png' })
})

it('keeps the limit of a flower in its lists', () => {
  expect(readForm({})).toMatchObject({ limitBuyClearType: 1, limitBuyClearIntervalDays: 1, cleartAt: 0 })
  // Each value lies outside what the form can show: an unknown type becomes 0, 45 days become 30,
  // hour 30 becomes 23, and any exceed type but 2 becomes 1.
  const limitBuyClearInfo = { limitBuyClearType: 5, limitBuyClearIntervalDays: 45, cleartAt: 30 }
  expect(readForm({ limitBuyClearInfo, limitBuyExceedType: 3 })).toMatchObject({
    limitBuyClearType: 0,
    limitBuyClearIntervalDays: 30,
    cleartAt: 23,
    limitBuyExceedType: 1,
  })
  expect(whyNotSaved(formOf({ ...full, limitBuy: '' }), true)).toBe('请填写限购数，0不限购')
})
