/*
 * Keeps a list of ads for each shop, empty at first.
 */
import type { Ad } from '../../src/records/shopfront'
import { stored } from '../shop'

export const ads = stored('ads', (): Ad[] => [])
