import type { ShopPicture } from '../../src/records/picture'
import { stored } from '../shop'

/** The shop's own picture store, the newest first. */
export const shopPictures = stored('pictures', (): ShopPicture[] => [])
