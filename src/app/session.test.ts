import { expect, it } from 'vitest'
import { forgetShop } from './restart'
import { enterShop } from './session'

it('leaves the next shop nothing of this one, keeps the login, and finds what was begun here again', () => {
  const kept = ['token', 'deviceId', 'pendingGhsInvite']
  const begun = ['selectList_inventory_target_0', 'selectListallotEx', 'form_selectListallotEx', 'xj0']
  const left = ['hdApp_calculator_calcHistory', 'shopAvatar']
  const keys = () => Object.keys(localStorage).sort()
  enterShop(1)
  for (const key of [...kept, ...begun, ...left]) localStorage.setItem(key, 'x')

  enterShop(2)
  forgetShop()
  expect(keys()).toEqual([...kept, 'shopId', ...begun.map((key) => `${key}@1`)].sort())
  localStorage.setItem('xj0', 'y')

  enterShop(1)
  forgetShop()
  expect(keys()).toEqual([...kept, 'shopId', ...begun, 'xj0@2'].sort())
  expect(localStorage.getItem('xj0')).toBe('x')
})
