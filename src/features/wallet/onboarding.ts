import type { Attachment, OnboardingForm } from '@/records/onboarding'
import { day } from '@/utils/date'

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

/** The form as it is filled in: what has to be there before anything is typed. */
export function readForm(form: OnboardingForm): OnboardingForm {
  for (const section of [form.license, form.settlement, form.shop]) {
    section.attachments = (section.attachments ?? []).map(normalizeAttachment)
  }
  form.license.merchantType ||= 'TP_MERCHANT'
  form.license.legalIdEnd ||= day()
  form.license.licenseEnd ||= '2100-01-01'
  return form
}

const regionFields = ['provinceCode', 'cityCode', 'countyCode', 'provinceName', 'cityName', 'countyName'] as const

/** The shop lies where its merchant does, and goes by the merchant's name and address unless it has its own. */
export function copyToShop({ merchant, shop }: OnboardingForm) {
  shop.name ||= merchant.businessName
  shop.address ||= merchant.address
  for (const field of regionFields) shop[field] = merchant[field]
}

/** Puts a picture in the place of the one of its kind. */
export function putAttachment(attachments: Attachment[], attachment: Attachment) {
  const at = attachments.findIndex(({ imgType }) => imgType === attachment.imgType)
  if (at < 0) attachments.push(attachment)
  else attachments[at] = attachment
}
