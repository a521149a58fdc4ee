import { accounts } from '../../orders/platforms'
import { seed } from '../seeds'

/** Most are authorised, one no longer is, and two have never been. One still waits for its store to be bound. */
const held: [platform: string, authorized: boolean][] = [
  ['dada', true],
  ['shunfeng', true],
  ['shansong', true],
  ['fengniao', true],
  ['uu', false],
]

seed('platforms', (shop) => {
  for (const [platform, authorized] of held) {
    accounts(shop).push({ platform, authorized, balance: 80_000, storeId: 0 })
  }
})
