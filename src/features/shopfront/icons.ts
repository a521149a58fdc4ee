import { pictureAddress } from '@/components/pictures/pictures'

/** Where the picture of an entry in the navigation stands: one of the app's own, or one that was uploaded. */
export function iconAddress(icon: string): string {
  if (!icon.startsWith('preset:')) return pictureAddress(icon)
  const number = /^preset:0*([1-9]\d*)$/.exec(icon)?.[1]
  return number ? pictureAddress(`images/navGrid-default/navGrid-default${number}.png`) : ''
}
