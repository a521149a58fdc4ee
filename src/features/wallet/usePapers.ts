/*
 * Takes one photo of a paper, uploads it, and fills the form with what can be read from it. The
 * attachment enters the form first; recognise then adds the reading to it and hands the fields to
 * applyOcr. The draft is persisted last, so that one save carries the picture and the fields
 * together.
 */
import type { Ref } from 'vue'
import { lakalaAccountApi } from '@/api/lakala-account'
import { useSubmit } from '@/app/useSubmit'
import { dataUrl, uploadLimit } from '@/components/pictures/pictures'
import { showLoading } from '@/platform/dialogs'
import { choosePhotos, reducePhoto } from '@/platform/photos'
import { type Attachment, type OnboardingForm, type PictureSection, putAttachment } from '@/records/onboarding'
import { autoFillSettlementBankByMerchantRegion } from './directory'
import { normalizeAttachment } from './onboarding'
import { applyOcr } from './recognition'

const readable = ['BUSINESS_LICENCE', 'ID_CARD_FRONT', 'ID_CARD_BEHIND', 'BANK_CARD']
const isLicence = (imgType: string) => imgType === 'BUSINESS_LICENCE'

/** Which kind of phone a picture comes from, as the payment company numbers them. */
export function getSourcechnl(agent = navigator.userAgent): string {
  if (/android/i.test(agent)) return '1'
  return /ios|iphone|ipad/i.test(agent) ? '2' : '0'
}

/**
 * Nine questions have eight pauses of 1.2 seconds between them, so a licence is waited for about
 * 9.6 seconds, besides the calls themselves.
 */
const mostQuestions = 9
const pause = () => new Promise((resolve) => setTimeout(resolve, 1200))

/** Takes pictures of the shop's papers into the form, with what stands on them. */
export function usePapers(id: string, form: Ref<OnboardingForm | undefined>, persist: () => Promise<unknown>) {
  /** A licence is read in the background, and asked for until it has been; all others answer at once. */
  async function read({ imgType, batchNo = '', ossPath, lakalaUrl }: Attachment) {
    if (!isLicence(imgType)) {
      const imageUrl = ossPath || lakalaUrl || ''
      return imageUrl ? (await lakalaAccountApi.aliyunOcr({ id, imgType, imageUrl })).data : undefined
    }
    for (let asked = 1; ; asked++) {
      const { data } = await lakalaAccountApi.ocrResult({ id, batchNo, imgType })
      // Status '01' means asking again; the ninth answer is returned whatever it says.
      if (data.status !== '01' || asked === mostQuestions) return data
      await pause()
    }
  }

  async function recognise(section: PictureSection, attachment: Attachment) {
    const reading = await read(attachment)
    if (!reading) return
    const { status: ocrStatus = '', result: ocrResult = null } = reading
    // Stored before the status is checked, so the attachment also shows a reading that failed.
    putAttachment(form.value![section].attachments, { ...attachment, ocrStatus, ocrResult })
    if (ocrStatus !== '00' || !ocrResult) return
    applyOcr(form.value!, section, attachment.imgType, ocrResult)
    if (attachment.imgType !== 'BANK_CARD' || form.value!.license.merchantType !== 'TP_PERSONAL') return
    // Filling in the bank is an extra: if it fails, the error is dropped and the upload still goes
    // on to be persisted.
    await autoFillSettlementBankByMerchantRegion(form.value!).catch(() => undefined)
  }

  const uploadAttachment = useSubmit(async (section: PictureSection, imgType: string) => {
    const [photo] = await choosePhotos()
    if (!photo) return
    const unmask = showLoading('上传识别中')
    try {
      const content = await dataUrl(await reducePhoto(photo, uploadLimit))
      // Only a licence is read as part of the upload, and its result is asked for afterwards; the
      // other readable papers get a call of their own in read.
      const isOcr = isLicence(imgType) ? 1 : 0
      const sent = { id, content, imgType, isOcr, sourcechnl: getSourcechnl() }
      const attachment = normalizeAttachment((await lakalaAccountApi.uploadFile(sent)).data)
      putAttachment(form.value![section].attachments, attachment)
      if (readable.includes(imgType)) await recognise(section, attachment)
      await persist()
    } finally {
      // Runs after a failure too, or the mask would stay over the page.
      unmask()
    }
  })

  return uploadAttachment
}
