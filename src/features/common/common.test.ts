/*
 * Tables of inputs and results for two helpers: one turns a given text into a web address or
 * nothing, the other shows a deadline as a day.
 */
import { expect, it } from 'vitest'
import { expiryText } from './expiry'
import { webAddress } from '@/utils/webAddress'

// Encoded addresses are unwrapped, even twice, but the %26 in a plain one must stay. The last text
// is a broken escape, on which decodeURIComponent throws.
it.each([
  ['https://pay.example/a?b=1%262', 'https://pay.example/a?b=1%262'],
  [encodeURIComponent('http://pay.example/?a=b%20c'), 'http://pay.example/?a=b%20c'],
  [encodeURIComponent(encodeURIComponent('https://pay.example/x?y=1')), 'https://pay.example/x?y=1'],
  ['HTTPS://pay.example', 'https://pay.example/'],
  ['javascript:alert(1)//http://', ''],
  ['javascript%3Aalert(1)', ''],
  ['data:text/html,<script>', ''],
  ['//pay.example', ''],
  ['https:', ''],
  ['%E0%A4', ''],
  [undefined, ''],
])('the web page opens %s as "%s"', (given, address) => expect(webAddress(given)).toBe(address))

// The seconds are 2027-04-30 16:00 UTC, which is already May 1 at UTC+8.
it.each([
  ['2027-05-01 23:59:59', '2027-05-01'],
  [1809100800, '2027-05-01'],
  ['1809100800', '2027-05-01'],
  [null, ''],
])('an account runs until %s, shown as "%s"', (deadline, text) => expect(expiryText(deadline)).toBe(text))
