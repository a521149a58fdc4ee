// @vitest-environment node
import { beforeEach, expect, it } from 'vitest'
import { adminApi } from '../../src/api/admin'
import { merchantApi } from '../../src/api/merchant'
import { demoPassword } from '../seed/people'
import { state } from '../shop'
import { call, openShops } from '../testing'
import './session'

beforeEach(openShops)

it('lets a phone in that has been signed in before, however many wrong passwords and codes others have tried', async () => {
  const mobile = '13800000001'
  // Without a deviceId the call stands for a phone that has no name yet.
  const byPassword = (deviceId?: string, password = demoPassword) =>
    call(merchantApi.appLogin, { mobile, password, deviceId })
  // The default code is read at each call, so it is the last one sent by then. Before any code is
  // sent it is undefined.
  const byCode = (deviceId: string, code = state.smsCodes.at(-1)?.code) =>
    call(merchantApi.smsLogin, { mobile, code, deviceId })

  // At its first login a phone has no name yet.
  const { token } = (await byPassword()).data
  // Signing out with the token is what makes 'own' a remembered phone of this account. Without
  // this step its later tries would be paused with the others.
  await call(adminApi.clearLogin, { deviceId: 'own' }, token)
  await call(merchantApi.sendLoginSms, { mobile })
  for (let tries = 0; tries < 10; tries++) {
    await byPassword('other', 'x')
    await byCode('other', 'x')
  }
  const paused = { code: 0, msg: '错误次数太多，请15分钟后再试' }
  // The password is right here and still refused. The phone without a name is paused as well,
  // though the wrong tries came from 'other'.
  expect([await byPassword('other'), await byPassword(), await byCode('other')]).toMatchObject([paused, paused, paused])
  expect([await byPassword('own'), await byCode('own')]).toMatchObject([{ code: 1 }, { code: 1 }])

  // A remembered phone has a count of its own, and that one runs out too.
  for (let tries = 0; tries < 10; tries++) await byPassword('own', 'x')
  expect(await byPassword('own')).toMatchObject(paused)
})

it('takes a code once more from the phone that has lost the answer, and from no other', async () => {
  const mobile = '13800000001'
  await call(merchantApi.sendLoginSms, { mobile })
  const { code } = state.smsCodes.at(-1)!
  const first = await call(merchantApi.smsLogin, { mobile, code, callId: 'a' })
  // The same code and callId give back an equal answer, token included, although the code has been
  // used. A new callId or another code is no repeat and fails.
  expect(await call(merchantApi.smsLogin, { mobile, code, callId: 'a' })).toEqual(first)
  expect(await call(merchantApi.smsLogin, { mobile, code, callId: 'b' })).toMatchObject({ code: 0 })
  expect(await call(merchantApi.smsLogin, { mobile, code: '000000', callId: 'a' })).toMatchObject({ code: 0 })
})
