/*
 * Checks how directory entries become options, how a region is found under a differing name, and
 * how a chosen city affects the bank's branch. The last test runs the whole lookup against a fake
 * client that answers from a small table.
 */
import { beforeEach, expect, it } from 'vitest'
import { type Client, type Reply, installClient } from '@/api/endpoint'
import type { OnboardingForm } from '@/records/onboarding'
import {
  autoFillSettlementBankByMerchantRegion,
  findRegionByName,
  normalizeOptions,
  setBankRegion,
  setMerchantRegion,
} from './directory'

/**
 * Codes follow the position, so in a list of three the last has code '3'.
 */
const regions = (...names: string[]) =>
  normalizeOptions(names.map((area_name, index) => ({ area_code: index + 1, area_name })))

it('leaves out what has no code or no name', () => {
  expect(
    normalizeOptions([{ name: '甲' }, { code: 2 }, { branch_bank_no: '3', branch_bank_name: '乙' }]),
  ).toMatchObject([{ code: '3', name: '乙' }])
})

// The option '市' is there as a trap: its name is all suffix and shortens to an empty string, which
// every name contains. '市辖区' also shortens to nothing and must find no region.
it.each([
  ['新疆维吾尔自治区', '新疆'],
  ['乌鲁木齐市', '乌鲁木齐'],
  ['延边朝鲜族自治州', '延边'],
  ['浙江', '浙江省'],
  ['市辖区', undefined],
  ['', undefined],
])('finds %s in the bank directory', (name, found) => {
  const options = regions('浙江省', '新疆', '乌鲁木齐', '延边', '市')
  expect(findRegionByName(options, name)?.name).toBe(found)
})

// The old city code is compared before it is overwritten: '2' is 杭州, so the bank stays, and '3'
// empties it.
it('empties what belongs to another city', () => {
  const [province, city, other] = regions('浙江', '杭州', '宁波')
  const settlement = { cityCode: '2', bankNo: '102', clearingBankNo: '1' } as OnboardingForm['settlement']
  setBankRegion(settlement, province!, city!)
  expect(settlement.bankNo).toBe('102')
  setBankRegion(settlement, province!, other!)
  expect(settlement).toMatchObject({ cityName: '宁波', bankNo: '', clearingBankNo: '' })
  const merchant = { cityCode: '2', countyCode: '9' } as OnboardingForm['merchant']
  setMerchantRegion(merchant, province!, other!)
  expect(merchant).toMatchObject({ cityCode: '3', countyCode: '' })
})

/**
 * Keyed by list type and parent code, as the fake client looks them up.
 */
const lists: Record<string, object[]> = {
  'bank-region 1': [{ area_code: 11, area_name: '北京' }],
  'bank-region 11': [{ area_code: 110, area_name: '北京' }],
  'bank 110': [{ branch_bank_no: 7, branch_bank_name: '中国银行北京支行', clear_no: 8 }],
}
const get = async (_: string, { type, parentCode }: any) => ({ data: lists[`${type} ${parentCode}`] }) as Reply
beforeEach(() => installClient({ get } as Client))

// '市辖区' matches no city, so the province's name is tried next and finds 110, whose first branch is
// taken.
it("finds the branch by the merchant's region, also where the city has only its province's name", async () => {
  const merchant = { provinceName: '北京市', cityName: '市辖区' }
  const form = { merchant, settlement: { bankName: '中国银行' } } as OnboardingForm
  await autoFillSettlementBankByMerchantRegion(form)
  expect(form.settlement).toMatchObject({
    cityCode: '110',
    bankNo: '7',
    clearingBankNo: '8',
    bankName: '中国银行北京支行',
  })
})
