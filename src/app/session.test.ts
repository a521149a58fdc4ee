import { expect, it } from 'vitest'
import { forgetShop } from './session'

it('leaves the next shop nothing of this one, and keeps the login and the lists that have an owner', () => {
  const kept = ['token', 'shopId', 'deviceId', 'pendingGhsInvite', 'selectList_bill_target_30', 'selectListcg_ghs_7']
  const left = ['selectList_bill_target_0', 'selectListallotEx', 'hdApp_calculator_calcHistory', 'shopAvatar', 'xj0']
  for (const key of [...kept, ...left]) localStorage.setItem(key, 'x')
  forgetShop()
  expect(Object.keys(localStorage).sort()).toEqual(kept.sort())
})
