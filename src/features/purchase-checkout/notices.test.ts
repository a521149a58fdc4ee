/*
 * Checks which notices appear, and in what order, by the first four characters of each text.
 */
import { expect, test } from 'vitest'
import { carrierNotices, sendNotices } from './notices'

const shop = (shopId: number) => ({ shopId, telephone: '13900000000' })
const starts = (notices: { text: string }[]) => notices.map(({ text }) => text.slice(0, 4))

test.each([
  [1, false, ['首次下单', '在本店配', '免费配送', '不在配送']],
  [520, false, ['首次下单', '在本店配', '免费配送', '免费配送', '不在配送']],
  [
    14248,
    false,
    ['首次下单', '在本店配', '每天配送', '1、鲜花', '2、收货', '3、每种', '4、基地', '免费配送', '不在配送'],
  ],
  [14248, true, ['首次下单', '在本店配', '免费配送', '不在配送']],
  [82200, false, ['满100']],
])('shop %i brings flowers to the door, ordered ahead: %s', (shopId, book, texts) => {
  expect(starts(sendNotices(shop(shopId), 0, book))).toEqual(texts)
})

// The last row shows that a shop with its own freight account gives its notice even for carrier 5,
// for which shop 1 has none.
test.each([
  [1, 0, ['送货上门', '早班或晚', '运费预收']],
  [1, 5, []],
  [29136, 2, ['提货自理', '早班或晚', '运费、打']],
  [21319, 5, ['所有打包']],
])('shop %i sends by carrier %i', (shopId, carrier, texts) => {
  expect(starts(carrierNotices(shop(shopId), carrier))).toEqual(texts)
})
