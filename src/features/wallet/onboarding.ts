import { type Attachment, fillDefaults, type OnboardingForm } from '@/records/onboarding'

export const forEver = '9999-12-31'

export const stepNames = ['执照信息', '商户信息', '结算信息', '门店信息', '业务信息']

/** The backend names some fields of a picture in two ways. */
export const normalizeAttachment = (attachment: Attachment): Attachment => ({
  ...attachment,
  lakalaUrl: attachment.lakalaUrl || attachment.url || '',
  batchNo: attachment.batchNo || '',
  imgType: attachment.imgType || '',
  ocrStatus: attachment.ocrStatus || String(attachment.status ?? ''),
  ocrResult: attachment.ocrResult ?? (attachment.ocr as Attachment['ocrResult']) ?? null,
})

/** The form as it is filled in. */
export function readForm(form: OnboardingForm): OnboardingForm {
  for (const section of [form.license, form.settlement, form.shop]) {
    section.attachments = (section.attachments ?? []).map(normalizeAttachment)
  }
  fillDefaults(form)
  return form
}

const regionFields = ['provinceCode', 'cityCode', 'countyCode', 'provinceName', 'cityName', 'countyName'] as const

/** The shop lies where its merchant does, and goes by the merchant's name and address unless it has its own. */
export function copyToShop({ merchant, shop }: OnboardingForm) {
  shop.name ||= merchant.businessName
  shop.address ||= merchant.address
  for (const field of regionFields) shop[field] = merchant[field]
}
