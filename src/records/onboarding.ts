import { day } from '../utils/date'
import type { Code } from './codes'

/** A photo of the shop's papers or rooms. What else the backend has put into it is kept. */
export interface Attachment {
  /** The kind: "BUSINESS_LICENCE", "ID_CARD_FRONT" … */
  imgType: string
  /** An address, or a path below the image host. */
  ossPath?: string
  /** Where the payment company keeps it. */
  lakalaUrl?: string
  url?: string
  /** Under which a licence is being read. */
  batchNo?: string
  /** "01" while it is being read, "00" once it has been. */
  ocrStatus?: string
  ocrResult?: Record<string, any> | null
  [field: string]: unknown
}

interface Region {
  provinceCode: string
  provinceName: string
  cityCode: string
  cityName: string
}

interface County extends Region {
  countyCode: string
  countyName: string
}

/** What the payment company asks for before it opens an account. Days are "YYYY-MM-DD", "9999-12-31" is for ever. */
export interface OnboardingForm {
  license: {
    /** "TP_MERCHANT" has a business licence, "TP_PERSONAL" none. */
    merchantType: string
    licenseName: string
    licenseNo: string
    licenseStart: string
    licenseEnd: string
    registeredAddress: string
    businessContent: string
    legalName: string
    legalIdNo: string
    legalIdStart: string
    legalIdEnd: string
    attachments: Attachment[]
  }
  merchant: County & { businessName: string; address: string }
  settlement: Region & {
    /** "58" a person's account, "57" a company's. */
    accountType: string
    /** Whether the account is the legal person's own. */
    isLegalPerson: boolean
    accountName: string
    accountNo: string
    /** As typed, and the whole branch once one is chosen. */
    bankName: string
    bankNo: string
    clearingBankNo: string
    accountIdNo: string
    accountIdStart: string
    accountIdEnd: string
    attachments: Attachment[]
  }
  shop: County & {
    name: string
    address: string
    contactName: string
    contactMobile: string
    longitude: string
    latitude: string
    attachments: Attachment[]
  }
  business: { signMobile: string; rate: string }
}

/** The sections that hold pictures. */
export type PictureSection = 'license' | 'settlement' | 'shop'

/** An application for a payment account, or for another bank card of one. */
export interface PaymentApplication {
  id: number
  /** "onboarding" or "settlement_change". */
  type: string
  /** The account whose card is being changed, else 0. */
  accountId: number
  /** "DRAFT", "CONTRACT_PENDING", "PLATFORM_AUDIT", "WAIT_AUDIT", "REJECT", "APPROVED". */
  status: string
  formData: OnboardingForm
  updateTime: string
  rejectReason: string
}

/** An account at the payment company, into which customers pay. */
export interface PaymentAccount {
  id: number
  licenseName: string
  accountName: string
  bankName: string
  accountNo: string
  merchantNo: string
  /** Both empty while they are being opened. */
  scanTermNo: string
  b2bTermNo: string
  /** 1 for the one that the shop is paid into. */
  isCurrent: Code
  wxAuthorizeState: Code
  zfbAuthorizeState: Code
  wxZhhAuthorizeState: Code
}

const needed = {
  legal: ['legalName', 'legalIdNo', 'legalIdStart', 'legalIdEnd'],
  merchant: ['businessName', 'provinceCode', 'cityCode', 'countyCode', 'address'],
  account: ['accountName', 'accountNo'],
  bank: ['bankName', 'bankNo', 'clearingBankNo', 'provinceCode', 'cityCode'],
  shop: ['name', 'address', 'contactName', 'contactMobile', 'longitude', 'latitude'],
}

/** Whether a step of the form, from 1 on, has all that it needs. */
export function isStepComplete({ license, merchant, settlement, shop, business }: OnboardingForm, step: number) {
  const isMicro = license.merchantType === 'TP_PERSONAL'
  const has = (section: object, fields: string[]) => fields.every((field) => section[field as keyof typeof section])
  switch (step) {
    case 1:
      return has(license, isMicro ? needed.legal : [...needed.legal, 'businessContent'])
    case 2:
      return has(merchant, needed.merchant)
    case 3:
      return has(settlement, isMicro ? needed.account : [...needed.account, ...needed.bank])
    case 4:
      return has(shop, needed.shop)
    case 5:
      return has(business, ['signMobile'])
    default:
      return true
  }
}

export const sections = ['license', 'merchant', 'settlement', 'shop', 'business'] as const

/** A place, and the bank that was looked for there, make sense together alone. */
const placed = /^(province|city|county|bank|clearingBank)/

/** A form field by field, with the part that somebody may change while somebody else changes the rest. */
const fieldsOf = (form: OnboardingForm) =>
  sections.flatMap((section) =>
    Object.entries(form[section]).flatMap(([field, value]) =>
      field === 'attachments'
        ? (value as Attachment[]).map((picture) => ({
            part: `${section}.${picture.imgType}`,
            section,
            field,
            value: picture,
          }))
        : { part: `${section}.${placed.test(field) ? 'place' : field}`, section, field, value },
    ),
  )

/** The parts in which a form differs from what it was before. */
export function changedParts(before: OnboardingForm, now: OnboardingForm): string[] {
  const old = new Set(fieldsOf(before).map((field) => JSON.stringify(field)))
  return [...new Set(fieldsOf(now).flatMap((field) => (old.has(JSON.stringify(field)) ? [] : field.part)))]
}

/** A form with these parts of another one. */
export function takeParts(form: OnboardingForm, from: OnboardingForm, parts: string[]): OnboardingForm {
  const taken = JSON.parse(JSON.stringify(form))
  for (const { part, section, field, value } of fieldsOf(from)) {
    if (!parts.includes(part)) continue
    if (field === 'attachments') putAttachment(taken[section].attachments, value as Attachment)
    else taken[section][field] = value
  }
  return taken
}

/** Puts a picture in the place of the one of its kind. */
export function putAttachment(attachments: Attachment[], attachment: Attachment) {
  const at = attachments.findIndex(({ imgType }) => imgType === attachment.imgType)
  if (at < 0) attachments.push(attachment)
  else attachments[at] = attachment
}

/** What stands in a form before anything is typed. */
export function fillDefaults({ license }: OnboardingForm) {
  license.merchantType ||= 'TP_MERCHANT'
  license.legalIdEnd ||= day()
  license.licenseEnd ||= '2100-01-01'
}
