import { type DirectoryEntry, lakalaAccountApi } from '@/api/lakala-account'
import type { OnboardingForm } from '@/records/onboarding'

/** A region or a bank's branch to choose. */
export interface Option {
  code: string
  name: string
  raw: DirectoryEntry
}

const first = (...values: unknown[]) => String(values.find((value) => value || value === 0) ?? '')

/** Each of the lists has its own words; what lacks a code or a name can't be chosen. */
export const normalizeOptions = (entries: DirectoryEntry[] = []): Option[] =>
  entries
    .map((raw) => ({
      code: first(raw.code, raw.branch_bank_no, raw.area_code, raw.bank_no, raw.id),
      name: first(raw.name, raw.area_name, raw.branch_bank_name, raw.bank_name),
      raw,
    }))
    .filter(({ code, name }) => code && name)

export async function loadOptionList(
  type: string,
  parentCode: string,
  keyword = '',
  config?: { loading: true },
): Promise<Option[]> {
  const { data } = await lakalaAccountApi.getOption({ type, parentCode, keyword }, config)
  return normalizeOptions(Array.isArray(data) ? data : (data as { data?: DirectoryEntry[] } | undefined)?.data)
}

const suffix = /(维吾尔自治区|壮族自治区|回族自治区|朝鲜族自治州|特别行政区|自治区|自治州|市辖区|地区|省|盟|市)$/

export const normalizeRegionName = (name = ''): string => name.replace(suffix, '').trim()

/** The region that goes by this name, or by much the same. */
export function findRegionByName(options: Option[], name = ''): Option | undefined {
  const wanted = name.trim()
  if (!wanted) return undefined
  const exact = options.find((option) => option.name === wanted)
  const short = normalizeRegionName(wanted)
  if (exact || !short) return exact
  const named = options.map((option) => ({ option, own: normalizeRegionName(option.name) }))
  const match =
    named.find(({ own }) => own === short) ??
    named.find(({ own }) => own && (own.includes(short) || short.includes(own)))
  return match?.option
}

type Settlement = OnboardingForm['settlement']

export function applySelectedBank(settlement: Settlement, { name, raw }: Option) {
  settlement.bankName = raw.branch_bank_name || name || settlement.bankName
  settlement.bankNo = String(raw.branch_bank_no ?? '')
  settlement.clearingBankNo = String(raw.clear_no ?? '')
}

/** Puts a region into the account. The branch of another city is none here. */
export function setBankRegion(settlement: Settlement, province: Option, city: Option) {
  if (settlement.cityCode !== city.code) Object.assign(settlement, { bankNo: '', clearingBankNo: '' })
  Object.assign(settlement, {
    provinceCode: province.code,
    provinceName: province.name,
    cityCode: city.code,
    cityName: city.name,
  })
}

/** Puts a region into the merchant. The county of another city is none there. */
export function setMerchantRegion(merchant: OnboardingForm['merchant'], province: Option, city: Option) {
  if (merchant.cityCode !== city.code) Object.assign(merchant, { countyCode: '', countyName: '' })
  Object.assign(merchant, {
    provinceCode: province.code,
    provinceName: province.name,
    cityCode: city.code,
    cityName: city.name,
  })
}

/** Finds the branch of whoever isn't asked for it: where the merchant is, of the bank that stands on the card. */
export async function autoFillSettlementBankByMerchantRegion({ merchant, settlement }: OnboardingForm) {
  const { provinceName, cityName, countyName } = merchant
  if (!provinceName || !cityName) return
  const province = findRegionByName(await loadOptionList('bank-region', '1'), provinceName)
  if (!province) return
  const cities = await loadOptionList('bank-region', province.code)
  const city =
    findRegionByName(cities, cityName) ??
    findRegionByName(cities, provinceName) ??
    findRegionByName(cities, countyName) ??
    (cities.length === 1 ? cities[0] : undefined)
  if (!city) return
  setBankRegion(settlement, province, city)
  Object.assign(settlement, { bankNo: '', clearingBankNo: '' })
  if (!settlement.bankName) return
  const [branch] = await loadOptionList('bank', city.code, settlement.bankName)
  if (branch) applySelectedBank(settlement, branch)
}
