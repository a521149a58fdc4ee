/*
 * Checks what stays in localStorage when the shop changes, and that a sign-out which is overtaken
 * by a new login leaves that login alone.
 */
import { expect, it, vi } from 'vitest'
import { adminApi } from '@/api/admin'
import { CallFailure } from '@/api/endpoint'
import { forgetShop, signOut } from './restart'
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

// Either way the token has changed by the time signOut looks again, so it neither repeats the call
// nor clears the storage.
it.each(['answered', 'lost'])('whoever signs in before signing out is %s stays signed in', async (how) => {
  const clearLogin = vi.spyOn(adminApi, 'clearLogin').mockClear()
  clearLogin.mockImplementation(async () => {
    localStorage.setItem('token', 'colleague')
    if (how === 'lost') throw new CallFailure()
    return { code: 1, msg: '', data: undefined }
  })
  localStorage.setItem('token', 'owner')
  await signOut()
  expect(localStorage.getItem('token')).toBe('colleague')
  expect(clearLogin).toHaveBeenCalledOnce()
})
