import { stored } from '../shop'

/** Until when a shop has paid for the app; one that has just opened, or only buys, has not. */
export const membership = stored('membership', () => ({ deadline: '0000-00-00 00:00:00' }))
