/*
 * Checks the texts for held and counted amounts side by side.
 */
import { expect, it } from 'vitest'
import { countedText, heldText } from './amounts'

it.each([
  [3, 7, '3扎7支', '3扎7支'],
  ['3', null, '3扎', '3扎'],
  [null, '7', '7支', '7支'],
  [0, 0, '', '0扎'],
])('shows %j bundles and %j stems as %j, counted as %j', (bundles, stems, held, counted) => {
  expect([heldText(bundles, stems), countedText(bundles, stems)]).toEqual([held, counted])
})

it('shows what was counted as nothing as 0', () => {
  // 99999 bundles print nothing: 4 stems leave "4支", and no stems fall back to "0扎".
  expect([countedText(99999, ''), countedText('99999', 4)]).toEqual(['0扎', '4支'])
})
