/*
 * Checks the two encoders of request data: parse for query strings, read back by both the router
 * and URLSearchParams, and formBody for nested records with bracketed keys. They differ on null,
 * which parse drops and formBody sends as an empty value.
 */
import { describe, expect, it } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { formBody, parse } from './query'

/**
 * Each of the marks & = % # + would split or alter a query if it stayed unencoded; the text serves
 * as key and as value.
 */
const name = '花&艺=100%店#1+2'

describe('parse', () => {
  it.each([
    [{ a: 1, b: '', c: null, d: [], e: ['x', 'y'] }, '?a=1&e=x&e=y'],
    [{ n: 0, off: false }, '?n=0&off=false'],
    [{ n: 'null', m: 'undefined', o: undefined }, ''],
    [undefined, ''],
  ])('%j', (params, query) => expect(parse(params)).toBe(query))

  it('continues a query', () => expect(parse({ a: 1, e: ['x', 'y'] }, true)).toBe('&a=1&e=x&e=y'))

  it('brings any text to the page and to the backend whole', () => {
    const query = parse({ name, [name]: 'key' })
    const router = createRouter({ history: createMemoryHistory(), routes: [{ path: '/a', component: {} }] })
    expect(router.resolve(`/a${query}`).query).toEqual({ name, [name]: 'key' })
    expect(Object.fromEntries(new URLSearchParams(query))).toEqual({ name, [name]: 'key' })
  })
})

describe('formBody', () => {
  it.each([
    [{ ids: [3, 4], remark: null }, 'ids%5B0%5D=3&ids%5B1%5D=4&remark='],
    [{ list: [{ id: 1, on: true }], none: [], gone: undefined }, 'list%5B0%5D%5Bid%5D=1&list%5B0%5D%5Bon%5D=true'],
    [{ text: "a b~(1)*!'" }, 'text=a%20b~%281%29%2A%21%27'],
    [{ at: new Date(0) }, 'at=1970-01-01T00%3A00%3A00.000Z'],
    [{}, ''],
  ])('%j', (data, body) => expect(formBody(data)).toBe(body))

  // Only records still being walked count as open. The shop is released after "from", so "to" may
  // hold it again, while shop.self meets it still open and throws.
  it('refuses a record that contains itself, not one that stands twice', () => {
    const shop: Record<string, unknown> = { id: 1 }
    expect(formBody({ from: shop, to: shop })).toBe('from%5Bid%5D=1&to%5Bid%5D=1')
    shop.self = shop
    expect(() => formBody({ shop })).toThrow('Cyclic object value')
  })
})
