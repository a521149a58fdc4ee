/*
 * Takes a shop through opening a payment account or changing its card: an application is created,
 * filled in as a draft, submitted, put under contract where needed and refreshed until it is
 * decided. The steps themselves are in money/paymentAccounts; here callers are checked and answers
 * put together. Staff with the finance right can do most of it, but submitting and choosing the
 * current account are for the founder. The contract page and its signing need no login and find
 * the application by its contract key, across all shops.
 */
import { lakalaAccountApi } from '../../src/api/lakala-account'
import { app } from '../app'
import { bankRegions, branches } from '../money/bankDirectory'
import {
  applications,
  contractStatusOf,
  deleteDraft,
  findApplication,
  makeContract,
  newApplication,
  paymentAccounts,
  readPaper,
  refreshApplication,
  saveDraft,
  setCurrentAccount,
  statusOf,
  submitApplication,
} from '../money/paymentAccounts'
import { type Caller, onMoney, onOpen, oneOf, refuse, withPictures } from '../on'
import { keepPicture } from '../phone/uploads'
import { regionsIn } from '../regions'
import { state } from '../shop'
import { testPage } from '../testPage'
import { now } from '../time'

/**
 * For use as a plain statement: refuse ends the request, so the code after a call runs for the
 * founder only.
 */
const mustOwn = ({ staff }: Caller) => staff.founder || refuse('请联系管理员修改')

// Statuses are worked out on reading by statusOf, as they can move on with time. reverse turns the
// mapped copy, so the stored applications keep their order.
onMoney(lakalaAccountApi.accountList, (_, { shop }) => ({
  applications: applications(shop)
    .map((application) => {
      const { id, type, accountId, formData, updateTime, rejectReason } = application
      return { id, type, accountId, status: statusOf(application), formData, updateTime, rejectReason }
    })
    .reverse(),
  accounts: paymentAccounts(shop),
}))

onMoney(lakalaAccountApi.applicationDetail, ({ id }, { shop }) => {
  const application = findApplication(shop, id)
  const { formData, currentStep, accountId } = application
  // Undefined for an application that belongs to no existing account, such as one for a new
  // account.
  const account = paymentAccounts(shop).find((one) => one.id === accountId)
  return { formData, currentStep, contractStatus: contractStatusOf(application), account }
})

onMoney(lakalaAccountApi.createApplication, ({ type, accountId }, { shop }) => {
  const isChange = oneOf(type, ['onboarding', 'settlement_change']) === 'settlement_change'
  // An account id counts only for a change of card. For a new account it is stored as 0, whatever
  // was sent.
  return { id: newApplication(shop, { type, accountId: isChange ? Number(accountId) || 0 : 0 }).id }
})

onMoney(lakalaAccountApi.saveDraft, ({ id, currentStep, ...sent }, { shop }) =>
  saveDraft(findApplication(shop, id), sent, currentStep),
)
onMoney(lakalaAccountApi.deleteDraft, ({ id }, { shop }) => deleteDraft(shop, id))

onMoney(lakalaAccountApi.submitApplication, ({ id, ...sent }, caller) => {
  // Asked before the application is looked up, so other staff get the same refusal for any id.
  mustOwn(caller)
  const application = findApplication(caller.shop, id)
  submitApplication(application, sent)
  return { status: application.status }
})

// Open to all finance staff, since it only brings in what has been decided elsewhere.
onMoney(lakalaAccountApi.refreshApplication, ({ id }, { shop }) => refreshApplication(shop, findApplication(shop, id)))

onMoney(lakalaAccountApi.setCurrentAccount, ({ accountId }, caller) => {
  mustOwn(caller)
  setCurrentAccount(caller.shop, accountId)
})

// Papers: they are kept with the form, and read by whoever the payment company has for that.

onMoney(lakalaAccountApi.uploadFile, ({ id, content = '', imgType = '', isOcr }, { shop }) => {
  // Called for its refusal alone: the application has to be one of this shop's before a picture is
  // kept.
  findApplication(shop, id)
  const { shortUrl: ossPath, url: lakalaUrl } = keepPicture(shop, content)
  const isRead = Number(isOcr) === 1
  // A paper to be read gets the current time in milliseconds as its batch number and status 01.
  // ocrResult works out from that number alone when the reading is done, so nothing has to be
  // stored.
  return { imgType, ossPath, lakalaUrl, batchNo: isRead ? String(now().getTime()) : '', status: isRead ? '01' : '' }
})
withPictures(lakalaAccountApi.uploadFile)

/** So long the payment company reads a licence; its batch is numbered by when it came. */
const reading = 2000

onMoney(lakalaAccountApi.ocrResult, ({ id, batchNo, imgType = '' }, { shop }) => {
  findApplication(shop, id)
  // A batch numbered 1000 is still being read at 2999 and done at 3000.
  const isRead = now().getTime() - Number(batchNo) >= reading
  return isRead ? { status: '00', result: readPaper(shop, imgType)! } : { status: '01', result: null }
})

onMoney(lakalaAccountApi.aliyunOcr, ({ id, imgType = '' }, { shop }) => {
  findApplication(shop, id)
  // The same reading as ocrResult gives, but at once and without a batch.
  return { status: '00', result: readPaper(shop, imgType)! }
})

onMoney(lakalaAccountApi.getOption, ({ type, parentCode = '', keyword = '' }) => {
  // The keyword matters only for banks, the two region lists go by the parent code alone. Regions
  // are renamed to code and name.
  switch (oneOf(type, ['region', 'bank-region', 'bank'])) {
    case 'region':
      return regionsIn(parentCode).map(({ id: code, name }) => ({ code, name }))
    case 'bank-region':
      return bankRegions(parentCode)
    case 'bank':
      return branches(parentCode, keyword.trim())
  }
})

// The contract

onMoney(lakalaAccountApi.applyContract, ({ id }, { shop, origin }) => {
  const application = findApplication(shop, id)
  // makeContract sets the status and the key on the application, so both are read only afterwards.
  makeContract(application)
  const { contractStatus: status, contractKey } = application
  return { status, resultUrl: `${origin}/test-contract/${contractKey}` }
})

onMoney(lakalaAccountApi.contractStatus, ({ id }, { shop }) => ({
  status: contractStatusOf(findApplication(shop, id)),
}))

/** The contract of a page, unless it was made of data that have changed since. */
const contractOf = (key = '') =>
  state.shops.flatMap(applications).find((row) => row.contractKey && row.contractKey === key && contractStatusOf(row))

// Whoever has the contract's address may sign it, as with the one that comes by SMS.
onOpen(lakalaAccountApi.signTest, ({ id }) => {
  // A contract whose data have changed since counts as missing, so it can't be signed late.
  const application = contractOf(id) ?? refuse('合同不存在')
  application.contractStatus = 'COMPLETED'
})

app.get('/test-contract/:id', (c) => {
  const application = contractOf(c.req.param('id'))
  // The same check as for signing, so a page never offers a contract that signTest would refuse.
  if (!application) return c.notFound()
  const { merchant, business } = application.formData
  // The button leads to the path of signTest, and a contract already signed is shown as done.
  return c.html(
    testPage({
      title: '测试签约页',
      note: '演示环境，不会真的签订合同',
      subject: `${merchant.businessName} 收款服务合同，签约手机号${business.signMobile}`,
      button: '模拟签署',
      done: '已签署',
      isDone: application.contractStatus === 'COMPLETED',
      path: lakalaAccountApi.signTest.path,
    }),
  )
})
