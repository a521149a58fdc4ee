/*
 * Checks how recognised papers fill the onboarding form: dates in several notations, licence,
 * identity and bank card data, then the copying into the shop and the replacing of photos.
 * applyOcr and copyToShop write into the form they are given, so the tests read their results from
 * that same form.
 */
import { expect, it } from 'vitest'
import { type OnboardingForm, putAttachment } from '@/records/onboarding'
import { copyToShop, normalizeAttachment } from './onboarding'
import { applyOcr, normalizeDateStr } from './recognition'

/**
 * Builds a new form on each call, because the tests change it.
 */
const newForm = () =>
  ({
    license: { licenseNo: '', legalName: '王芳', licenseEnd: '2100-01-01', attachments: [] },
    merchant: { businessName: '花间', address: '', cityCode: '330100' },
    settlement: { accountNo: '', bankName: '', bankNo: '', clearingBankNo: '', attachments: [] },
    shop: { name: '', address: '文三路', cityCode: '' },
    business: {},
  }) as unknown as OnboardingForm

// Without separators the digits are ambiguous: '2021123' is expected as 3 December, not 23
// January. Text in no known notation comes back as it was, like '2021-3-8'.
it.each([
  ['2021年3月8日', '2021-03-08'],
  ['2021.3.8', '2021-03-08'],
  ['20210308', '2021-03-08'],
  ['2021123', '2021-12-03'],
  ['202138', '2021-03-08'],
  [' 长期 ', '9999-12-31'],
  ['2021-3-8', '2021-3-8'],
  ['', ''],
])('reads the date %s', (printed, date) => expect(normalizeDateStr(printed)).toBe(date))

// In a list the address comes first and the name second; a plain string is the address alone and
// leaves the name. The merchant's address is filled only while empty, so the second licence
// doesn't move it from 西湖区.
it('takes address and name from a licence, whichever form they come in', () => {
  const form = newForm()
  applyOcr(form, 'license', 'BUSINESS_LICENCE', { biz_license_address: ['西湖区', '花间花店'] })
  expect(form.license).toMatchObject({ registeredAddress: '西湖区', licenseName: '花间花店', legalName: '王芳' })
  expect([form.merchant.address, form.license.licenseEnd]).toEqual(['西湖区', '9999-12-31'])
  applyOcr(form, 'license', 'BUSINESS_LICENCE', { biz_license_address: '滨江区' })
  expect(form.license).toMatchObject({ registeredAddress: '滨江区', licenseName: '花间花店' })
  expect(form.merchant.address).toBe('西湖区')
})

// The section decides whose fields are filled, even for the same kind of picture. A validity
// without both ends, like '2019', sets no start.
it('keeps the papers of the legal person apart from those of the account holder', () => {
  const form = newForm()
  applyOcr(form, 'settlement', 'ID_CARD_FRONT', { name: '李雷' })
  applyOcr(form, 'settlement', 'ID_CARD_BEHIND', { validity: '2019.05.20-长期' })
  applyOcr(form, 'license', 'ID_CARD_BEHIND', { validity: '2019' })
  expect(form.settlement).toMatchObject({ accountName: '李雷', accountIdNo: '', accountIdEnd: '9999-12-31' })
  expect(form.license.legalIdStart).toBeUndefined()
})

// The branch 中国银行杭州支行 contains the card's 中国银行, so its number stays; 中国工商银行 doesn't fit, and both
// bank numbers are emptied. The card number is accepted under either key.
it('forgets the branch with the card of another bank, and only then', () => {
  const form = newForm()
  Object.assign(form.settlement, { bankName: '中国银行杭州支行', bankNo: '104', clearingBankNo: '1040' })
  applyOcr(form, 'settlement', 'BANK_CARD', { card_number: '6216', bank_name: '中国银行' })
  expect(form.settlement).toMatchObject({ accountNo: '6216', bankNo: '104' })
  applyOcr(form, 'settlement', 'BANK_CARD', { bank_card_number: '6222', bank_name: '中国工商银行' })
  expect(form.settlement).toMatchObject({ accountNo: '6222', bankName: '中国工商银行', bankNo: '', clearingBankNo: '' })
})

it("gives the shop its merchant's region, and a name only where it has none", () => {
  const form = newForm()
  copyToShop(form)
  expect(form.shop).toMatchObject({ name: '花间', address: '文三路', cityCode: '330100' })
})

// putAttachment changes the array in place and matches by imgType: 'b' takes the first slot and
// the permit keeps the second. The unknown field own survives normalising.
it('puts a new photo in the place of the one of its kind', () => {
  const one = normalizeAttachment({ imgType: 'BANK_CARD', url: 'a', status: '00', own: 1 })
  expect(one).toMatchObject({ lakalaUrl: 'a', ocrStatus: '00', ocrResult: null, own: 1 })
  const items = [one, normalizeAttachment({ imgType: 'OPENING_PERMIT' })]
  putAttachment(items, normalizeAttachment({ imgType: 'BANK_CARD', url: 'b' }))
  expect(items.map(({ lakalaUrl }) => lakalaUrl)).toEqual(['b', ''])
})
