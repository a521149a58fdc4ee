/*
 * Checks how two phones' edits of one record are put together, and how rows without an id are
 * recognised. The table runs `merged` on earlier states, the state here and the state there, and
 * compares the result. The later tests cover `named` and `naming`, whose `key` lets `merged` match
 * such rows, and `changedFields`, which lists what differs from the earlier states.
 */
import { expect, it } from 'vitest'
import { changedFields, merged, named, naming, type Shape } from './changedFields'

/**
 * A change to `scope` alone keeps `ids` from here as well, so the '7' typed there is dropped.
 */
const scope: Shape = { together: [['scope', 'ids']] }
/**
 * Rows are matched by `id`; one without it counts as new until a saved row with the same content
 * lends it its id.
 */
const ads: Shape = { tables: { ads: { by: 'id' } } }
/**
 * Without `by`, rows are matched by position, which holds only while the lists are equally long;
 * otherwise the list from here wins whole.
 */
const tiers: Shape = { tables: { tiers: {} } }
/**
 * The pair is kept within one row: `discount` changed here brings `on` along, while `gift` still
 * comes from there.
 */
const levels: Shape = { tables: { levels: { by: 'no', together: [['on', 'discount']] } } }

// Each case gives a name, the earlier states with the loaded one first, the state here, the state
// there, the expected result and perhaps a shape. A second earlier state stands for a try whose
// answer was lost: with 10 loaded and 12 tried, a 10 typed back differs from the 12 and so is
// kept. In the case with `km`, the 6 takes id 2 because the 5 sent at its place is no longer typed
// here, but the 8 stays new because the 7 sent at its place has only moved down.
it.each([
  ['what each phone has changed', [{ a: 1, b: 2 }], { a: 1, b: 3 }, { a: 5, b: 2 }, { a: 5, b: 3 }],
  ['numbers that a field has made texts', [{ a: 10 }], { a: '10' }, { a: 5 }, { a: 5 }],
  ['a text where there was none', [{ a: null }], { a: '' }, { a: '早' }, { a: '早' }],
  ['what was typed back after a lost answer', [{ a: 10 }, { a: 12 }], { a: 10 }, { a: 12 }, { a: 10 }],
  ['a list as one value', [{ a: [1, 2] }], { a: [1, 3] }, { a: [4] }, { a: [1, 3] }],
  [
    'fields that belong together',
    [{ scope: 1, ids: '' }],
    { scope: 2, ids: '' },
    { scope: 3, ids: '7' },
    { scope: 2, ids: '' },
    scope,
  ],
  [
    'a table row by row',
    [
      {
        levels: [
          { no: 1, on: true, discount: 9, gift: '' },
          { no: 2, on: true, discount: 8, gift: '' },
        ],
      },
    ],
    {
      levels: [
        { no: 1, on: true, discount: 8.5, gift: '' },
        { no: 2, on: true, discount: 8, gift: '' },
      ],
    },
    {
      levels: [
        { no: 1, on: false, discount: 10, gift: '花' },
        { no: 2, on: true, discount: 7, gift: '' },
      ],
    },
    {
      levels: [
        { no: 1, on: true, discount: 8.5, gift: '花' },
        { no: 2, on: true, discount: 7, gift: '' },
      ],
    },
    levels,
  ],
  [
    'rows that either phone has added, and none that either has taken out',
    [
      {
        ads: [
          { id: 1, name: 'a' },
          { id: 2, name: 'b' },
          { id: 3, name: 'c' },
        ],
      },
    ],
    { ads: [{ name: '新' }, { id: 1, name: 'a' }, { id: 3, name: 'C' }] },
    {
      ads: [
        { id: 2, name: 'B' },
        { id: 3, name: 'c' },
        { id: 4, name: 'd' },
      ],
    },
    { ads: [{ name: '新' }, { id: 3, name: 'C' }, { id: 4, name: 'd' }] },
    ads,
  ],
  [
    'rows without a name by their places',
    [{ tiers: [{ days: 30, rate: 10 }] }],
    { tiers: [{ days: 30, rate: 8 }] },
    { tiers: [{ days: 60, rate: 10 }] },
    { tiers: [{ days: 60, rate: 8 }] },
    tiers,
  ],
  [
    'rows without a name as one value, once there are more or fewer',
    [{ tiers: [{ days: 30, rate: 10 }] }],
    { tiers: [{ days: 30, rate: 8 }] },
    {
      tiers: [
        { days: 7, rate: 12 },
        { days: 30, rate: 10 },
      ],
    },
    { tiers: [{ days: 30, rate: 8 }] },
    tiers,
  ],
  [
    'the order that was made here, and the place of what is new there',
    [{ ads: [{ id: 1 }, { id: 2 }, { id: 3 }] }],
    { ads: [{ id: 3 }, { id: 1 }, { id: 2 }] },
    { ads: [{ id: 1, name: 'a' }, { id: 2 }, { id: 3 }, { id: 4 }] },
    { ads: [{ id: 3 }, { id: 1, name: 'a' }, { id: 2 }, { id: 4 }] },
    ads,
  ],
  [
    'a row once whose answer got lost',
    [{ ads: [] }, { ads: [{ name: '新', days: '' }] }],
    { ads: [{ name: '新', days: '' }] },
    { ads: [{ id: 9, name: '新', days: 0 }] },
    { ads: [{ id: 9, name: '新', days: '' }] },
    ads,
  ],
  [
    'a new row once that was changed after its answer got lost',
    [{ ads: [{ id: 1 }] }, { ads: [{ id: 1 }, { km: 5 }, { km: 7 }] }],
    { ads: [{ id: 1 }, { km: 6 }, { km: 8 }, { km: 7 }] },
    { ads: [{ id: 1 }, { id: 2, km: 5 }, { id: 3, km: 7 }] },
    { ads: [{ id: 1 }, { id: 2, km: 6 }, { km: 8 }, { id: 3, km: 7 }] },
    ads,
  ],
  [
    'what was typed since a new row was saved, which has got another name by it',
    [{ ads: [{ id: 'new', km: 5 }] }],
    { ads: [{ id: 'new', km: '6' }] },
    { ads: [{ id: 9, km: 5 }] },
    { ads: [{ id: 9, km: '6' }] },
    ads,
  ],
  [
    'what is nothing in many ways',
    [{ a: { x: 1 } }],
    { a: { x: '1', y: null, z: '' } },
    { a: { x: 2 } },
    { a: { x: 2 } },
  ],
] as [string, object[], object, object, object, Shape?][])('keeps %s', (_, earlier, here, there, both, shape) => {
  // Cases without a shape pass undefined, so each field is merged as one value.
  expect(merged(earlier, here, there, shape)).toEqual(both)
})

it('names rows by what they say, the same each time, and no two alike', () => {
  const rules = [{ km: 5 }, { km: 5 }, { km: 6 }]
  const rows = named(rules, ({ km }) => km)
  expect(rows.map(({ key }) => key)).toEqual(['5 1', '5 2', '6 1'])
  // `named` returned copies, so this leaves `rules` alone. The changed row keeps '5 1', and the
  // added row has to count past both taken names to '5 3'.
  rows[0]!.km = 7
  expect(named([...rows, { km: 5 }], ({ km }) => km).map(({ key }) => key)).toEqual(['5 1', '5 2', '6 1', '5 3'])
})

// Exact matches are handed out before partial ones. In the second load the row with 9 takes its
// old key first; then the row with 6 and 5 shares one field of two with the first row, which is
// just enough to inherit its key. `merged` can then join `num` from there with `km` from here.
it('finds a row again that two phones have changed, beside what each has added', () => {
  const name = naming<{ num?: number; km?: number }>()
  const [first, second] = name([{ num: 5, km: 5 }, { num: 9 }])
  const loaded = { rules: [first!, second!] }
  const here = { rules: [{ ...first!, km: 7 }, { ...second! }, { num: 11 }] }
  const there = { rules: name([{ num: 6, km: 5 }, { num: 9 }, { num: 22 }]) }
  const { rules } = merged([loaded], here, there, { tables: { rules: { by: 'key' } } })
  expect(rules).toMatchObject([{ num: 6, km: 7 }, { num: 9 }, { num: 11 }, { num: 22 }])
  // The first one has gone, the second one hasn't got its name.
  expect(name([{ num: 9 }, { num: 22 }])).toMatchObject([{ key: second!.key }, { num: 22 }])
})

it('knows a row again by what is left of it, also when others have gone or come', () => {
  // `kind` and `link` count as one part, so a row here has two parts. The picture 'b' alone makes
  // one of two, the half that is needed; counted singly it would be one of three and the name
  // would be lost.
  const name = naming<{ img: string; kind: number; link: number }>([['kind', 'link']])
  const [, second] = name([
    { img: 'a', kind: 1, link: 1 },
    { img: 'b', kind: 1, link: 2 },
  ])
  // This changes the returned row only. `naming` remembers its own copy, so an edit in the form
  // cannot disturb the next comparison.
  second!.link = 9
  const keys = name([
    { img: 'b', kind: 2, link: 7 },
    { img: 'd', kind: 2, link: 3 },
  ]).map(({ key }) => key)
  // A key is made from the row's text, so '"a"' in it would mean that the unrelated new row had
  // inherited the first row's name.
  expect(keys).toEqual([second!.key, expect.not.stringContaining('"a"')])
})

it('names what was changed, also when it is changed back after a try that got no answer', () => {
  const loaded = { shopName: '滨江店', floor: '', img: [] as string[] }
  const tried = { ...loaded, floor: '3楼' }
  expect(changedFields(tried, [loaded])).toBe('id,floor')
  // `floor` equals the loaded value again but differs from the tried one, which the backend may
  // have stored, so it must be sent once more.
  expect(changedFields({ ...loaded, img: ['a.png'] }, [loaded, tried])).toBe('id,floor,img')
})
