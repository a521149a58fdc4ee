import { stored } from '../shop'

/** Phone numbers that an owner has asked to join. The code that leads to the binding can be written by anybody. */
export const invited = stored('invitedAdmins', (): string[] => [])
