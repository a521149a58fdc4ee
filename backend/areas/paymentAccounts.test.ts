// @vitest-environment node
import { beforeEach, expect, it, vi } from 'vitest'
import { lakalaAccountApi as api } from '../../src/api/lakala-account'
import { changedParts, type OnboardingForm } from '../../src/records/onboarding'
import { applications, paymentAccounts, statusOf } from '../money/paymentAccounts'
import { type ShopBooks, state } from '../shop'
import { openShops, signIn, type SignedIn } from '../testing'
import './paymentAccounts'

/**
 * Calls an endpoint as the signed-in founder; other staff sign in separately where a test needs
 * them.
 */
let owner: SignedIn
let shop: ShopBooks

// The real clock comes back first, since a test may have ended with a faked one. The shop is taken
// only after openShops, so that a test doesn't hold on to the books of the one before.
beforeEach(async () => {
  vi.useRealTimers()
  await openShops()
  owner = await signIn()
  shop = state.shops[0]!
})

/**
 * Looks the application up again on each call and asks statusOf, so it sees the status as of the
 * current clock without a refresh.
 */
const statusNow = (id: number) => statusOf(applications(shop).find((row) => row.id === id)!)

/** A form that lacks nothing, as one that was handed in. */
const complete = (accountNo: string): string => {
  // Relies on the demo books holding an application that waits for its contract.
  const { formData } = applications(shop).find(({ status }) => status === 'CONTRACT_PENDING')!
  // A deep copy, so that changing the account number below doesn't alter the stored application.
  const form: OnboardingForm = JSON.parse(JSON.stringify(formData))
  form.settlement.accountNo = accountNo
  return JSON.stringify(form)
}

/**
 * The last part of the contract's address is its key, and that is what signTest takes as id.
 */
const sign = (url: string) => owner(api.signTest, { id: url.split('/').at(-1)! })

/**
 * Moves the clock 11 seconds on, which is enough for the payment company's answer. Only Date is
 * faked, so real timers still run while requests are awaited.
 */
const waitForPlatform = () => vi.useFakeTimers({ now: Date.now() + 11_000, toFake: ['Date'] })

it('opens an account once its contract is signed and the payment company agrees', async () => {
  const { id } = (await owner(api.createApplication, { type: 'onboarding' })).data
  const formData = complete('6222000011112222')
  // Code 0 is a refusal and code 1 a success; an empty form is refused.
  expect((await owner(api.submitApplication, { id, formData: '{}' })).code).toBe(0)
  expect((await owner(api.submitApplication, { id, formData })).data.status).toBe('CONTRACT_PENDING')

  const { resultUrl } = (await owner(api.applyContract, { id })).data
  // Signing changes only the contract. The application needs another submit before it goes on to
  // the audit.
  await sign(resultUrl)
  expect((await owner(api.contractStatus, { id })).data.status).toBe('COMPLETED')

  // It holds for what it was made of, and no longer.
  const other = { id, formData: complete('6222000011115555') }
  expect((await owner(api.submitApplication, other)).data.status).toBe('CONTRACT_PENDING')
  expect((await owner(api.contractStatus, { id })).data.status).toBe('')
  expect((await owner(api.applyContract, { id })).data).toMatchObject({ status: 'UNDONE' })
  // The changed account number has led to a new contract, so the address of the first one can't be
  // signed any more.
  expect((await sign(resultUrl)).code).toBe(0)
  // Putting the first data back still calls for a contract of its own, which is made and signed
  // here before the submit.
  await owner(api.saveDraft, { id, formData, currentStep: 5 })
  await sign((await owner(api.applyContract, { id })).data.resultUrl)
  expect((await owner(api.submitApplication, { id, formData })).data.status).toBe('PLATFORM_AUDIT')

  // What is looked through can't change any more.
  expect((await owner(api.saveDraft, { id, formData: complete('1'), currentStep: 1 })).code).toBe(0)
  expect((await owner(api.submitApplication, { id, formData: complete('1') })).code).toBe(0)
  // Sending the same form again succeeds, as a repeat after a lost answer would, while a different
  // one has just been refused.
  expect((await owner(api.submitApplication, { id, formData })).code).toBe(1)
  // Refreshing before the time is up moves nothing.
  await owner(api.refreshApplication, { id })
  expect(statusNow(id)).toBe('PLATFORM_AUDIT')

  const before = paymentAccounts(shop).length
  waitForPlatform()
  // Time alone brings the application this far; it takes refreshes to get it approved.
  expect(statusNow(id)).toBe('WAIT_AUDIT')
  // Refreshed twice to show that the account is added only once.
  for (let times = 0; times < 2; times++) await owner(api.refreshApplication, { id })
  expect(statusNow(id)).toBe('APPROVED')
  expect(paymentAccounts(shop)).toHaveLength(before + 1)
  // The new account isn't the current one; choosing it is a separate step.
  expect(paymentAccounts(shop).at(-1)).toMatchObject({ accountNo: '6222000011112222', isCurrent: 0 })
})

it('keeps what two phones have filled in, and takes a place as a whole', async () => {
  const { id } = (await owner(api.createApplication, { type: 'onboarding' })).data
  const read = async () => (await owner(api.applicationDetail, { id })).data.formData
  // Acts as one phone: it changes a copy of the form it once opened and names the parts that
  // differ.
  const save = async (before: OnboardingForm, change: (form: OnboardingForm) => void) => {
    // The copy keeps the opened form as it was, because both phones start from it.
    const form = structuredClone(before)
    change(form)
    const changed = changedParts(before, form).join(',')
    await owner(api.saveDraft, { id, formData: JSON.stringify(form), currentStep: 1, changed })
  }
  const opened = await read()
  await save(opened, ({ license, merchant }) => {
    license.legalName = '林晓月'
    license.attachments.push({ imgType: 'BUSINESS_LICENCE', ossPath: 'a' })
    Object.assign(merchant, { cityCode: '330200', cityName: '宁波市', countyCode: '330203' })
  })
  // The second phone starts from the same opened form and knows nothing of the first one's save.
  await save(opened, ({ license, merchant }) => {
    license.licenseNo = '9133'
    license.attachments.push({ imgType: 'ID_CARD_FRONT', ossPath: 'b' })
    merchant.countyCode = '330105'
  })
  const { license, merchant } = await read()
  expect(license).toMatchObject({ legalName: '林晓月', licenseNo: '9133' })
  // Both attachments survive, although each phone sent a list with only its own.
  expect(license.attachments.map(({ ossPath }) => ossPath)).toEqual(['a', 'b'])
  // The second phone changed only the county, yet the city goes back to its own too. Merging the
  // codes one by one would pair the first phone's city 330200 with county 330105.
  expect(merchant).toMatchObject({ cityCode: opened.merchant.cityCode, countyCode: '330105' })
  // A save that names no changed part must leave the form alone, not overwrite it with the old
  // one.
  await save(opened, () => undefined)
  expect(await read()).toMatchObject({ license, merchant })
})

it('changes the card of the account that was meant, unless it is refused', async () => {
  const { id: accountId, accountNo: old } = paymentAccounts(shop)[1]!
  // The first number is turned down and leaves the old card in place; the second is accepted and
  // replaces it.
  for (const [accountNo, now] of [
    ['6222000011110000', old],
    ['6222000011113333', '6222000011113333'],
  ] as const) {
    const { id } = (await owner(api.createApplication, { type: 'settlement_change', accountId })).data
    // Unlike a new account, a change of card goes on without a contract being signed.
    await owner(api.submitApplication, { id, formData: complete(accountNo) })
    waitForPlatform()
    await owner(api.refreshApplication, { id })
    expect(paymentAccounts(shop).map((account) => account.accountNo)[1]).toBe(now)
    // Back to the real time, so that the next round doesn't add its 11 seconds to a clock already
    // moved.
    vi.useRealTimers()
  }
  // A change of card never adds an account.
  expect(paymentAccounts(shop)).toHaveLength(2)
})

it('lets the owner alone decide into which account the money goes', async () => {
  // Someone active who isn't the founder; the finance right is then switched off and on to see
  // both cases.
  const seller = shop.staff.find(({ founder, status }) => !founder && status === 1)!
  const staff = await signIn(seller.mobile)
  const { id: accountId } = paymentAccounts(shop)[1]!
  seller.finance = 0
  expect((await staff(api.accountList)).code).toBe(0)
  seller.finance = 1
  expect((await staff(api.accountList)).code).toBe(1)
  const { id } = applications(shop).find(({ status }) => status === 'REJECT')!
  // The finance right opens the list, but choosing the account and handing in a form are still
  // refused.
  const refused = { code: 0, msg: '请联系管理员修改' }
  expect(await staff(api.setCurrentAccount, { accountId })).toMatchObject(refused)
  expect(await staff(api.submitApplication, { id, formData: complete('6222000011113333') })).toMatchObject(refused)
  await owner(api.setCurrentAccount, { accountId })
  // The mark has moved from the first account to the second, so exactly one is current.
  expect(paymentAccounts(shop).map(({ isCurrent }) => isCurrent)).toEqual([0, 1])
})

it('has branches in every city, of most banks, whatever the region is called', async () => {
  // The kinds of option name their fields differently, so the second value of a row is taken as
  // its name. This depends on the order of the fields.
  const names = async (type: string, parentCode: string, keyword = '') =>
    (await owner(api.getOption, { type, parentCode, keyword })).data.map((row) => Object.values(row)[1])
  expect(await names('region', '1')).toContain('浙江省')
  expect(await names('bank-region', '1')).toContain('浙江')
  // The same codes serve both directories, but the bank's one leaves out endings such as 省 and 市.
  expect(await names('bank-region', '330000')).toContain('杭州')
  // The branch asked for and the one found lie in different streets, so the keyword doesn't have
  // to occur as a whole in the name.
  const found = await names('bank', '330100', '中国工商银行杭州人民路支行')
  expect(found).toContain('中国工商银行杭州中山路支行')
  // A bank without branches here gives an empty list, not a refusal.
  expect(await names('bank', '330100', '邮政储蓄')).toEqual([])
})
