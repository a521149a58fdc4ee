/*
 * Hashes a password under a fresh random salt into "salt:hash" in hex, and checks one by hashing
 * it again with the kept salt; no kept hash matches nothing.
 */
import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto'

/** Passwords are kept as salt and scrypt hash only. */
export function hashPassword(password: string): string {
  const salt = randomBytes(16)
  return `${salt.toString('hex')}:${scryptSync(password, salt, 32).toString('hex')}`
}

export function checkPassword(password: string, kept: string): boolean {
  const [salt = '', hash = ''] = kept.split(':')
  if (!hash) return false
  return timingSafeEqual(scryptSync(password, Buffer.from(salt, 'hex'), 32), Buffer.from(hash, 'hex'))
}
