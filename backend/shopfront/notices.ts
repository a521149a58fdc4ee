/*
 * Declares a shop's stored notices, without `positionLabels`, starting from none.
 */
import type { Notice } from '../../src/records/shopfront'
import { stored } from '../shop'

export const notices = stored('notices', (): Omit<Notice, 'positionLabels'>[] => [])
