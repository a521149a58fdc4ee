import { stored } from '../shop'
import { now } from '../time'

/** Until when a shop has paid for the app; one that only buys has no membership yet. */
export const membership = stored('membership', ({ info }) => ({
  deadline: info.onlyCg ? '0000-00-00 00:00:00' : `${now().getFullYear() + 1}-12-31 23:59:59`,
}))
