import type { Role } from '@/records/shop'

/** The shop's roles as a field offers them. */
export const readRoles = (list: Role[] = []) => list.map(({ id, roleName: name }) => ({ id, name }))
