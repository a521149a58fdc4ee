/*
 * Puts what was read from a photographed paper into the onboarding form. applyOcr chooses by
 * picture type and changes the given form in place, returning nothing. Licences and bank cards
 * have helpers of their own, while the two sides of an identity card go to either the settlement
 * account or the legal person, depending on the section. Dates pass through normalizeDateStr on
 * the way.
 */
import type { OnboardingForm, PictureSection } from '@/records/onboarding'
import { forEver } from './onboarding'

const dayText = (year: string, month: string, date: string) =>
  `${year}-${month.padStart(2, '0')}-${date.padStart(2, '0')}`

/** A date as papers print it, as "YYYY-MM-DD"; what is none stays as it is. */
export function normalizeDateStr(text?: string): string | undefined {
  if (!text) return text
  const trimmed = String(text).trim()
  if (trimmed === '长期') return forEver
  // Takes "2024年3月5日" or "2024.3.5". The first shape fills groups 2 and 3, the second 4 and 5,
  // hence the fallbacks below.
  const parts = /^(\d{4})(?:年(\d{1,2})月(\d{1,2})日|\.(\d{1,2})\.(\d{1,2}))$/.exec(trimmed)
  if (parts) return dayText(parts[1]!, parts[2] ?? parts[4]!, parts[3] ?? parts[5]!)
  if (!/^\d{6,8}$/.test(trimmed)) return trimmed
  // Eight digits split 4-2-2. Seven are taken as a two-digit month and a one-digit day, so 2024115
  // gives 2024-11-05; six as one digit each, so 202435 gives 2024-03-05.
  const monthEnd = trimmed.length > 6 ? 6 : 5
  return dayText(trimmed.slice(0, 4), trimmed.slice(4, monthEnd), trimmed.slice(monthEnd))
}

type Result = Record<string, any>

function applyLicence({ license, merchant }: OnboardingForm, result: Result) {
  // With || an empty reading counts as none, so the form keeps its value.
  license.licenseNo = result.biz_license_credit_code || result.biz_license_registration_code || license.licenseNo
  license.businessContent = result.biz_license_scope || license.businessContent
  license.legalName = result.biz_license_owner_name || license.legalName
  license.licenseStart = normalizeDateStr(result.biz_license_start_time) || license.licenseStart
  license.licenseEnd = forEver
  // Either the address alone, or the address and the name on the licence.
  const [address, name] = [result.biz_license_address].flat()
  license.registeredAddress = address || license.registeredAddress
  license.licenseName = name || license.licenseName
  merchant.address ||= address || ''
}

/** The bank that stands on a card. Its branch is another question, so the one of another bank goes. */
function applyCard({ settlement }: OnboardingForm, result: Result) {
  settlement.accountNo = result.card_number || result.bank_card_number || settlement.accountNo
  const bankName = result.bank_name
  // A bank name in the form that already begins with the one on the card stays, and its branch
  // numbers with it.
  if (bankName && !settlement.bankName.startsWith(bankName)) setBank(settlement, bankName)
}

export function setBank(settlement: OnboardingForm['settlement'], bankName: string) {
  // Choosing the same bank again must not clear the branch numbers below.
  if (bankName === settlement.bankName) return
  Object.assign(settlement, { bankName, bankNo: '', clearingBankNo: '' })
}

/** Copies what was read from a paper into the form. */
export function applyOcr(form: OnboardingForm, section: PictureSection, imgType: string, result: Result) {
  const { license, settlement } = form
  const isAccount = section === 'settlement'
  if (imgType === 'BUSINESS_LICENCE') applyLicence(form, result)
  if (imgType === 'BANK_CARD') applyCard(form, result)
  if (imgType === 'ID_CARD_FRONT') {
    const idNo = result.id_number || ''
    if (isAccount) Object.assign(settlement, { accountName: result.name || settlement.accountName, accountIdNo: idNo })
    else Object.assign(license, { legalName: result.name || license.legalName, legalIdNo: idNo })
  }
  if (imgType === 'ID_CARD_BEHIND') {
    // "2010.01.01-长期" gives a start and an open end. Without a dash there is no period, and both
    // dates in the form stay.
    const [from = '', ...rest] = String(result.validity ?? '').split('-')
    if (!rest.length) return
    const [start, end] = [normalizeDateStr(from), normalizeDateStr(rest.join('-'))]
    if (isAccount) Object.assign(settlement, { accountIdStart: start, accountIdEnd: end })
    else Object.assign(license, { legalIdStart: start, legalIdEnd: end })
  }
}
