/*
 * Turns payment accounts and applications into what their cards show, and picks the wizard's mode
 * for an application. Both decorators return copies and leave the record they were given
 * unchanged. Codes without an entry still get a text: the raw status for an application, a default
 * for an authorisation.
 */
import { texts, type Code } from '@/records/codes'
import type { PaymentAccount, PaymentApplication } from '@/records/onboarding'

const states: Record<string, { text: string; tone: 'grey' | 'orange' | 'red' | 'green' }> = {
  DRAFT: { text: '草稿', tone: 'grey' },
  CONTRACT_PENDING: { text: '待签约', tone: 'orange' },
  PLATFORM_AUDIT: { text: '后台审核', tone: 'orange' },
  WAIT_AUDIT: { text: '待审核', tone: 'orange' },
  REJECT: { text: '已驳回', tone: 'red' },
  APPROVED: { text: '认证通过', tone: 'green' },
}

export const isCardChange = ({ type }: Pick<PaymentApplication, 'type'>): boolean => type === 'settlement_change'

/** An application as its card shows it. */
export function decorateApplication(application: PaymentApplication) {
  const { status, formData } = application
  // With || an empty business name also gives way to the licence's name.
  const name = formData?.merchant?.businessName || formData?.license?.licenseName || '商户进件'
  const state = states[status] ?? { text: status, tone: 'grey' as const }
  return { ...application, title: isCardChange(application) ? '收款银行卡更换' : name, state }
}

/** How the wizard is opened for an application. */
export const modeOf = (application: Pick<PaymentApplication, 'type' | 'status'>): string => {
  // The type is tested before the status, so a refused card change stays a card change and isn't
  // resubmitted as an onboarding.
  if (isCardChange(application)) return 'settlement-change'
  return application.status === 'REJECT' ? 'resubmit' : 'create'
}

/**
 * The stars are a fixed filler and don't tell the length: 19 digits also become '6222 **** ****
 * 4567'.
 */
export const maskedNumber = (number = ''): string =>
  number.length < 8 ? number : `${number.slice(0, 4)} **** **** ${number.slice(-4)}`

/**
 * Numbers and words for the same state share one table, since object keys are strings: 1 and '1'
 * both find the first entry.
 */
export const authorizeText = texts(
  {
    1: '已认证',
    SUCCESS: '已认证',
    AUTHORIZED: '已认证',
    FINISH: '已认证',
    PASS: '已认证',
    PROCESSING: '认证中',
    APPLYING: '认证中',
    REJECT: '已驳回',
    FAILED: '认证失败',
  },
  '待认证',
)

export const accountTitle = ({
  licenseName,
  accountName,
}: Pick<PaymentAccount, 'licenseName' | 'accountName'>): string => licenseName || accountName

export function decorateAccount(account: PaymentAccount) {
  const isCurrent = Number(account.isCurrent) === 1
  const authorizations: { name: string; state: Code }[] = [
    { name: '微信', state: account.wxAuthorizeState },
    { name: '支付宝', state: account.zfbAuthorizeState },
    { name: '微信（第二次）', state: account.wxZhhAuthorizeState },
  ]
  // The account is spread first so that the fields below replace its own: isCurrent becomes a
  // boolean and accountNo the masked number. Code that needs the full number must take it from the
  // original account.
  return {
    ...account,
    isCurrent,
    accountNo: maskedNumber(account.accountNo),
    canAuthorize: !!account.scanTermNo && !!account.b2bTermNo,
    authorizations: authorizations.map(({ name, state }) => ({ name, text: authorizeText(state) })),
  }
}
