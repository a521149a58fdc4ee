import type { DirectoryEntry } from '../../src/api/lakala-account'
import { cities, regionsIn } from '../regions'

/** The bank directory has names of its own for provinces and cities. */
const shortName = (name: string) => name.replace(/[省市]$/, '')

export const bankRegions = (code: string): DirectoryEntry[] =>
  regionsIn(code).map(({ id, name }) => ({ area_code: id, area_name: shortName(name) }))

/** With the numbers by which they are known; all others have no branch anywhere. */
const banks = { 中国工商银行: 102, 中国农业银行: 103, 中国银行: 104, 中国建设银行: 105, 招商银行: 308 }
const streets = ['分行营业部', '人民路支行', '中山路支行', '文化路支行']

/** A city's branches of a bank. Whoever names a whole branch gets all of that bank. */
export function branches(cityCode: string, keyword: string): DirectoryEntry[] {
  const city = cities.find(({ id }) => id === cityCode)
  if (!city) return []
  return Object.entries(banks)
    .filter(([bank]) => bank.includes(keyword) || keyword.includes(bank))
    .flatMap(([bank, bankNo]) =>
      streets.map((street, index) => ({
        branch_bank_no: `${bankNo}${cityCode}${index + 101}`,
        branch_bank_name: bank + shortName(city.name) + street,
        clear_no: `${bankNo}${cityCode}000`,
      })),
    )
}
