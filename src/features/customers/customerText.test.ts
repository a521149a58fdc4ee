/*
 * Checks the texts for a customer's birthday and masked mobile number.
 */
import { expect, it } from 'vitest'
import type { Customer } from '@/records/customer'
import { birthdayText, maskMobile } from './customerText'

// The date of the next birthday is added to lunar ones alone, and left out when it is all zeros.
it.each([
  [{ birthdayMonth: 0, birthdayDate: 5 }, ''],
  [{ birthdayMonth: 3, birthdayDate: 8, birthday: '2027-04-14' }, '3月8日'],
  [{ lunar: 1, birthdayMonth: 3, birthdayDate: 8, birthday: '0000-00-00' }, '农历 3月8日'],
  [{ lunar: 1, birthdayMonth: 3, birthdayDate: 8, birthday: '2027-04-14' }, '农历 3月8日（2027-04-14）'],
])('the birthday of %o reads "%s"', (customer, text) => expect(birthdayText(customer as Customer)).toBe(text))

// Six digits are below the limit of 7 and stay whole.
it('hides the middle of a mobile number', () => {
  expect(['13912345678', '123456', ''].map(maskMobile)).toEqual(['139****5678', '123456', '-'])
})
