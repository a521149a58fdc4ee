/*
 * Brings a shop's applications for payment accounts into their different states, and through them
 * the accounts themselves. One helper fills in an application, one signs it, one hands it in and
 * one carries it through to a decision. The steps build on each other and change the same
 * application object. The accounts come out of the first two decisions, so these must be made
 * before anything touches an account.
 */
import {
  applications,
  type HeldApplication,
  makeContract,
  newApplication,
  paymentAccounts,
  refreshApplication,
  submitApplication,
} from '../../money/paymentAccounts'
import type { ShopBooks } from '../../shop'
import { at } from '../../time'
import { dateAgo } from '../random'
import { openWith, seed } from '../seeds'

/**
 * Copied into each settlement, next to the account's name and number.
 */
const branch = {
  provinceCode: '330000',
  provinceName: '浙江',
  cityCode: '330100',
  cityName: '杭州',
  bankName: '中国工商银行杭州文化路支行',
  bankNo: '102330100104',
  clearingBankNo: '102330100000',
}

/** An application with all that it needs. */
function filled(shop: ShopBooks, accountNo: string, own: Partial<HeldApplication> = {}): HeldApplication {
  // own comes after currentStep and can replace it, and it also carries the type and account of a
  // change.
  const application = newApplication(shop, { currentStep: 5, ...own })
  const { license, settlement } = application.formData
  const legalName = shop.staff[0]!.name
  // Fills the form in place, so the application returned below already holds these values.
  Object.assign(license, {
    licenseName: `${shop.info.merchantName}花店`,
    licenseNo: '91330106MA2B0C1D2E',
    licenseStart: '2021-03-08',
    licenseEnd: '9999-12-31',
    registeredAddress: shop.info.fullAddress,
    legalName,
    legalIdNo: '330106198803081223',
    legalIdStart: '2019-05-20',
    legalIdEnd: '2039-05-20',
  })
  // The account is in the name of the same person as the licence.
  Object.assign(settlement, branch, { accountName: legalName, accountNo })
  return application
}

/**
 * Changes the application it is given and returns the same one, so that calls can be nested.
 */
function signed(application: HeldApplication): HeldApplication {
  makeContract(application)
  application.contractStatus = 'COMPLETED'
  return application
}

/**
 * The form goes in as text, so the application's own form is written out as JSON and handed back
 * to it.
 */
const submit = (application: HeldApplication) =>
  submitApplication(application, { formData: JSON.stringify(application.formData) })

/** Hands an application in and has it decided. */
function decided(shop: ShopBooks, accountNo: string, own?: Partial<HeldApplication>) {
  const application = signed(filled(shop, accountNo, own))
  submit(application)
  // Set by hand between handing in and refreshing, so that the refresh meets an application under
  // audit.
  application.status = 'WAIT_AUDIT'
  refreshApplication(shop, application)
}

/** Two accounts, the second with a terminal on its way, and an application in each state. */
function applyForAccounts(shop: ShopBooks) {
  at(dateAgo(90, 10, 5), () => decided(shop, '6222021202001234567'))
  at(dateAgo(4, 15, 20), () => decided(shop, '6217001234567890123'))
  // Reads the accounts that the two calls above led to. The change of settlement below needs the
  // id of the first.
  const [first, second] = paymentAccounts(shop)
  Object.assign(first!, { wxAuthorizeState: 'SUCCESS', zfbAuthorizeState: 'PROCESSING' })
  second!.b2bTermNo = ''
  at(dateAgo(3, 9, 40), () => decided(shop, '6228480402560000', { type: 'settlement_change', accountId: first!.id }))
  at(dateAgo(2, 11, 0), () => {
    // Two applications handed in with the same account number, the first with a completed contract
    // and the second without one.
    submit(signed(filled(shop, '6214830123456789')))
    submit(filled(shop, '6214830123456789'))
  })
  at(dateAgo(1, 17, 30), () => newApplication(shop))
  // Runs outside at and so carries the present time, unlike the ones above.
  submit(signed(filled(shop, '6214830123450000')))
}

seed('paymentAccounts', applyForAccounts)

// The page needs an application that is still a draft, and without one the lookup throws.
openWith({
  '/admin/lakala/lakalaOnboarding': (shop) => ({ id: applications(shop).find(({ status }) => status === 'DRAFT')!.id }),
})
