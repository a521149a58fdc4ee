import { isDeepStrictEqual } from 'node:util'
import type { Attachment, OnboardingForm, PaymentAccount, PaymentApplication } from '../../src/records/onboarding'
import { fillDefaults, isStepComplete, sections, takeParts } from '../../src/records/onboarding'
import type { Region } from '../../src/records/place'
import { found } from '../lists'
import { refuse } from '../on'
import { isOwnFile, removeFiles } from '../phone/uploads'
import { regionTree } from '../regions'
import { newId, newSalt, type ShopBooks, stored } from '../shop'
import { now, nowText } from '../time'

export interface HeldApplication extends PaymentApplication {
  /** The account whose bank card is to change. */
  accountId: number
  currentStep: number
  /** Empty, "UNDONE" or "COMPLETED". */
  contractStatus: string
  /** Opens the contract's page. */
  contractKey: string
  /** What the contract was made of. */
  contractForm?: object
  /** Milliseconds since the epoch. */
  submittedAt: number
}

const held = stored('paymentAccounts', () => ({
  applications: [] as HeldApplication[],
  accounts: [] as PaymentAccount[],
}))

export const paymentAccounts = (shop: ShopBooks): PaymentAccount[] => held(shop).accounts

/** The platform looks an application through before it hands it on to the payment company. */
const platformAudit = 10_000

export const applications = (shop: ShopBooks): HeldApplication[] => held(shop).applications

/** Where an application stands now. */
export const statusOf = ({ status, submittedAt }: HeldApplication): string =>
  status === 'PLATFORM_AUDIT' && now().getTime() - submittedAt >= platformAudit ? 'WAIT_AUDIT' : status

export const findApplication = (shop: ShopBooks, id: unknown): HeldApplication =>
  found(applications(shop), id, '申请不存在')

const findAccount = (shop: ShopBooks, id: unknown): PaymentAccount => found(paymentAccounts(shop), id, '收款账户不存在')

/** Whether it has been handed in, so that nothing in it can change. */
const isHandedIn = ({ status }: HeldApplication) => ['PLATFORM_AUDIT', 'WAIT_AUDIT', 'APPROVED'].includes(status)

const noBankRegion = { provinceCode: '', provinceName: '', cityCode: '', cityName: '' }

/** Where the shop lies, as the payment company knows it. */
function regionOf({ province, city, dist }: ShopBooks['info']) {
  const own = (regions: Region[] | undefined, name: string) => regions?.find((region) => region.name === name)
  const inProvince = own(regionTree, province)
  const inCity = own(inProvince?.children, city)
  const inCounty = own(inCity?.children, dist)
  return {
    provinceCode: String(inProvince?.id ?? ''),
    provinceName: inProvince?.name ?? '',
    cityCode: String(inCity?.id ?? ''),
    cityName: inCity?.name ?? '',
    countyCode: String(inCounty?.id ?? ''),
    countyName: inCounty?.name ?? '',
  }
}

/** A new form knows of the shop what the app knows. */
function newForm({ info, staff }: ShopBooks): OnboardingForm {
  const owner = staff.find(({ founder }) => founder)
  const region = regionOf(info)
  const address = info.address
  return {
    license: {
      merchantType: 'TP_MERCHANT',
      licenseName: '',
      licenseNo: '',
      licenseStart: '',
      licenseEnd: '',
      registeredAddress: '',
      businessContent: '鲜花、花卉盆栽、园艺用品零售',
      legalName: '',
      legalIdNo: '',
      legalIdStart: '',
      legalIdEnd: '',
      attachments: [],
    },
    merchant: { ...region, businessName: info.merchantName, address },
    settlement: {
      ...noBankRegion,
      accountType: '58',
      isLegalPerson: true,
      accountName: '',
      accountNo: '',
      bankName: '',
      bankNo: '',
      clearingBankNo: '',
      accountIdNo: '',
      accountIdStart: '',
      accountIdEnd: '',
      attachments: [],
    },
    shop: {
      ...region,
      name: info.merchantName,
      address,
      contactName: owner?.name ?? '',
      contactMobile: info.mobile,
      longitude: info.long,
      latitude: info.lat,
      attachments: [],
    },
    business: { signMobile: info.mobile, rate: '0.38' },
  }
}

export function newApplication(shop: ShopBooks, own: Partial<HeldApplication> = {}): HeldApplication {
  const application: HeldApplication = {
    id: newId(),
    type: 'onboarding',
    status: 'DRAFT',
    formData: newForm(shop),
    updateTime: nowText(),
    rejectReason: '',
    accountId: 0,
    currentStep: 1,
    contractStatus: '',
    contractKey: '',
    submittedAt: 0,
    ...own,
  }
  if (application.accountId) findAccount(shop, application.accountId)
  held(shop).applications.push(application)
  return application
}

export interface SentForm {
  /** An `OnboardingForm` as JSON text. */
  formData?: string
  /** The parts of it that count; without them all do. */
  changed?: string
}

/** The form with what was sent. What the shop can't choose stays as it was. */
function sentForm({ formData }: HeldApplication, { formData: text = '', changed }: SentForm): OnboardingForm {
  let sent: OnboardingForm | undefined
  try {
    sent = JSON.parse(text)
  } catch {
    // Refused below.
  }
  if (!sent || sections.some((name) => typeof sent[name] !== 'object' || !sent[name])) return refuse('数据格式错误')
  const form = changed === undefined ? sent : takeParts(formData, sent, changed.split(','))
  fillDefaults(form)
  form.business.rate = formData.business.rate
  return form
}

function fill(application: HeldApplication, sent: SentForm) {
  application.formData = sentForm(application, sent)
  application.updateTime = nowText()
}

export function saveDraft(application: HeldApplication, sent: SentForm, step: unknown) {
  if (isHandedIn(application)) refuse('申请已提交，不能修改')
  fill(application, sent)
  application.currentStep = Math.min(5, Math.max(1, Number(step) || 1))
}

export function deleteDraft(shop: ShopBooks, id: unknown) {
  const draft = findApplication(shop, id)
  if (draft.status !== 'DRAFT') refuse('只能删除草稿')
  const { license, settlement, shop: rooms } = draft.formData
  const papers = [license, settlement, rooms].flatMap(({ attachments }) => attachments ?? [])
  held(shop).applications = applications(shop).filter((row) => row.id !== draft.id)
  removeFiles(papers.flatMap(({ ossPath = '' }) => (isOwnFile(shop, ossPath) ? ossPath : [])))
}

/**
 * Hands an application in. A new account waits for its contract. A second try changes nothing, and is told so when it
 * brings another bank card, say.
 */
export function submitApplication(application: HeldApplication, sent: SentForm) {
  if (isHandedIn(application)) {
    const isSame = isDeepStrictEqual(typedIn(sentForm(application, sent)), typedIn(application.formData))
    return isSame ? undefined : refuse('申请已提交，不能修改')
  }
  fill(application, sent)
  const isChange = application.type === 'settlement_change'
  const steps = isChange ? [3] : [1, 2, 3, 4, 5]
  if (!steps.every((step) => isStepComplete(application.formData, step))) refuse('请填写完整必填信息')
  application.rejectReason = ''
  if (isChange || contractStatusOf(application) === 'COMPLETED') {
    application.status = 'PLATFORM_AUDIT'
    application.submittedAt = now().getTime()
  } else application.status = 'CONTRACT_PENDING'
}

/** All that was typed or chosen. Photos are in no contract. */
const typedIn = (form: OnboardingForm): object =>
  sections.map((name) => Object.fromEntries(Object.entries(form[name]).filter(([field]) => field !== 'attachments')))

/** How the contract stands. One that was made of other data is none. */
export function contractStatusOf({ contractStatus, contractForm, formData }: HeldApplication): string {
  // Contracts from before this was kept still hold.
  return !contractForm || isDeepStrictEqual(contractForm, typedIn(formData)) ? contractStatus : ''
}

export function makeContract(application: HeldApplication) {
  if (isHandedIn(application)) refuse('申请已提交，不能重新签约')
  if (contractStatusOf(application)) return
  const contractForm = typedIn(application.formData)
  Object.assign(application, { contractKey: newSalt(), contractStatus: 'UNDONE', contractForm })
}

const cardOf = ({ settlement }: OnboardingForm) => {
  const { accountName, accountNo, bankName } = settlement
  return { accountName, accountNo, bankName }
}

const number = (digits: number) => String(newId()).padStart(digits, '8')

function openAccount(shop: ShopBooks, { formData }: HeldApplication) {
  const accounts = paymentAccounts(shop)
  accounts.push({
    id: newId(),
    licenseName: formData.license.licenseName,
    ...cardOf(formData),
    merchantNo: `8223${number(11)}`,
    scanTermNo: `D${number(7)}`,
    b2bTermNo: `B${number(7)}`,
    isCurrent: accounts.length ? 0 : 1,
    wxAuthorizeState: 'WAIT',
    zfbAuthorizeState: 'WAIT',
    wxZhhAuthorizeState: 'WAIT',
  })
}

/** Asks the payment company, which here decides by the card's number. */
export function refreshApplication(shop: ShopBooks, application: HeldApplication) {
  if (statusOf(application) !== 'WAIT_AUDIT') return
  const { formData, type, accountId } = application
  application.updateTime = nowText()
  if (String(formData.settlement.accountNo).endsWith('0000')) {
    application.status = 'REJECT'
    application.rejectReason = '银行卡号与开户名不一致，请核对后重新提交'
    return
  }
  application.status = 'APPROVED'
  if (type === 'settlement_change') Object.assign(findAccount(shop, accountId), cardOf(formData))
  else openAccount(shop, application)
}

export function setCurrentAccount(shop: ShopBooks, id: unknown) {
  const { id: chosen } = findAccount(shop, id)
  for (const account of paymentAccounts(shop)) account.isCurrent = account.id === chosen ? 1 : 0
}

/** What stands on the papers that the demo's phone takes pictures of: the shop's own data. */
export function readPaper({ info, staff }: ShopBooks, imgType: string): Attachment['ocrResult'] {
  const name = staff.find(({ founder }) => founder)?.name ?? ''
  switch (imgType) {
    case 'BUSINESS_LICENCE':
      return {
        biz_license_credit_code: '91330106MA2B0C1D2E',
        biz_license_scope: '鲜花、花卉盆栽、园艺用品零售',
        biz_license_owner_name: name,
        biz_license_start_time: '2021年3月8日',
        biz_license_address: [info.fullAddress, `${info.merchantName}花店`],
      }
    case 'ID_CARD_FRONT':
      return { name, id_number: '330106198803081223' }
    case 'ID_CARD_BEHIND':
      return { validity: '2019.05.20-2039.05.20' }
    case 'BANK_CARD':
      return { card_number: '6222021202001234567', bank_name: '中国工商银行' }
    default:
      return null
  }
}
