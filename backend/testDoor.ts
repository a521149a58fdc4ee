import { Hono } from 'hono'
import { openings } from './seed/seeds'
import { change, state } from './shop'

/**
 * The shops' records, open to the browser tests by their place, such as "shops/0/orders". Closed unless the process was
 * started with SHOP_DOOR.
 */
export const testDoor = new Hono()

let first = ''

testDoor.use(async (c, next) => (process.env.SHOP_DOOR === '1' ? next() : c.notFound()))

// The options that open the pages of the first shop, by path.
testDoor.get('/openings', (c) => c.json(openings(state.shops[0]!)))

testDoor.get('/:place{.*}', (c) => {
  const names = c.req.param('place').split('/').filter(Boolean)
  return c.json(names.reduce((part: any, name) => part[name], state))
})

testDoor.put('/:place{.+}', async (c) => {
  const names = c.req.param('place').split('/')
  const last = names.pop()!
  const value = await c.req.json()
  change(() => (names.reduce((part: any, name) => part[name], state)[last] = value))
  return c.json({})
})

/** Everything as it stood when this was asked for the first time. */
testDoor.post('/reset', (c) => {
  if (first) change(() => Object.assign(state, JSON.parse(first)))
  else first = JSON.stringify(state)
  return c.json({})
})
