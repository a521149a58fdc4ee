/*
 * Holds the form, the checks and the sending for registering a shop. The form lives in a draft
 * that outlasts the page until registration succeeds. A page is expected to await `isComplete`
 * before `register`, which checks nothing itself; `register` then merges the invite parameters
 * with the form, sends them and signs in with the reply.
 */
import { ref } from 'vue'
import { applyApi, applyApi2 } from '@/api/apply'
import { expressApi } from '@/api/express'
import {
  expireInviteIfNeeded,
  getRegisterInviteParams,
  persistInviteContext,
  restorePendingInviteFromLegacy,
} from '@/app/inviteContext'
import { signIn } from '@/app/session'
import { useDraft } from '@/app/useDraft'
import { usePage } from '@/app/usePage'
import { useRequestId } from '@/app/useRequestId'
import { useSubmit } from '@/app/useSubmit'
import type { PlaceFields } from '@/components/places/shopPlace'
import { useCodeWait } from '@/features/staff/useCodeWait'
import type { CallFailure, Reply } from '@/api/endpoint'
import { confirmed, toast } from '@/platform/dialogs'
import { storage } from '@/platform/storage'
import type { Registration } from '@/records/registration'
import type { Login } from '@/records/shop'
import { checkMobile, type FieldRules, validation } from '@/utils/check'

/**
 * `floor`, `province` and `dist` may stay empty. The code from the message isn't listed here
 * because `isComplete` checks it after these rules.
 */
const rules: FieldRules[] = [
  { name: 'name', rule: ['required'], msg: ['请填写名称'] },
  { name: 'city', rule: ['required'], msg: ['请选择城市'] },
  { name: 'address', rule: ['required'], msg: ['请填写地址'] },
  { name: 'adminName', rule: ['required'], msg: ['请填写姓名'] },
  { name: 'mobile', rule: ['required'], msg: ['请填写手机号'] },
]

/**
 * A function, so that each caller gets an object of its own to change.
 */
export const newRegisterForm = () => ({
  name: '',
  mobile: '',
  adminName: '',
  floor: '',
  authCode: '',
  province: '',
  city: '',
  dist: '',
  address: '',
  showAddress: '',
  lat: '0',
  long: '0',
})

export type RegisterFields = ReturnType<typeof newRegisterForm> & PlaceFields

const draftKey = 'form_register'

/** What both pages share on which a florist registers a shop. `goLogin` opens the login for whoever has one already. */
export function useRegistration(option: Record<string, string>, goLogin: () => void) {
  const page = usePage()
  // The code comes in another app, and the phone may have closed this one meanwhile.
  const { form } = useDraft(draftKey, newRegisterForm())
  // A restored draft may bring back a code typed earlier; it has to be entered anew, while the
  // other fields stay.
  form.authCode = ''
  const agree = ref(false)
  const hasMap = ref(false)

  // Whoever came by a wholesaler's link stays invited for its 48 hours, whatever pages lay between.
  expireInviteIfNeeded()
  persistInviteContext(option)
  restorePendingInviteFromLegacy()

  // `Number` comes first because a text '0' would count as true by itself.
  const loadMap = () => expressApi.getHasMap().then(({ data }) => (hasMap.value = !!Number(data.hasMap)))

  const { left, start } = useCodeWait()
  const getCode = useSubmit(async () => {
    if (!checkMobile(form.mobile)) return toast('请输入正确手机号')
    // The wait starts after this call has succeeded, so a failed request doesn't keep the user
    // from asking again.
    await applyApi.getAuthCode({ mobile: form.mobile }, { loading: true })
    start()
  })

  async function hasAgreed(): Promise<boolean> {
    // Asks only while `agree` is false. A refusal leaves it false, so the next attempt asks again.
    agree.value ||= await confirmed({
      content: '请阅读并同意服务协议和隐私政策',
      okText: '同意',
      cancelText: '不同意',
    })
    return agree.value
  }

  async function isComplete(): Promise<boolean> {
    if (!(await hasAgreed())) return false
    const problem = validation(form, rules) || (form.authCode ? '' : '请填写验证码')
    toast(problem)
    return !problem
  }

  const send = useRequestId(applyApi2.applyRegister)

  function refused(reason: CallFailure): never {
    // The reason can be read before the page changes.
    if (reason.data?.hasAccount) setTimeout(() => page.isOnTop() && goLogin(), 1500)
    // Throwing on makes `register` reject, so the draft stays and nobody is signed in. The timer
    // above still runs, and `isOnTop` keeps it from opening the login over a page the user has
    // moved on to.
    throw reason
  }

  /** Opens the shop and signs in as its owner; undefined when that failed, which has been said. */
  async function register(more: Partial<Registration>) {
    // `lat` and `long` are taken out because they are sent as `latitude` and `longitude`. In the
    // object below later keys win: the form overrides the invite parameters, the joined
    // `showAddress` replaces the form's own, and `more` overrides everything.
    const { lat, long, ...fields } = form
    const reply = await send(
      {
        ...getRegisterInviteParams(option),
        ...fields,
        main: 1,
        licenseNo: '',
        license: '',
        cover: '',
        longitude: long,
        latitude: lat,
        showAddress: [form.city, form.address, form.floor].join(''),
        style: option.style || 0,
        from: option.from || 0,
        miniOpenId: storage.get('currentMiniOpenId'),
        appRegister: 1,
        fillMobile: 1,
        ...more,
      },
      { loading: true },
    ).catch(refused)
    // A reply without a token gives undefined and leaves the draft in place for another try.
    if (!reply.data?.token) return void toast('出错了')
    storage.remove(draftKey)
    signIn(reply as Reply<Login>, page)
    return reply.data
  }

  return { form, agree, hasMap, loadMap, codeWait: left, getCode, hasAgreed, isComplete, register }
}
