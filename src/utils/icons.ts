/**
 * Turns icon names into picture addresses; a name without an entry here serves as the file name
 * itself.
 */
const files: Record<string, string> = {
  'home-flour': 'flour',
  'home-花束': 'bouquet',
  'home-绿植': 'plant',
  'home-利润表-filled': 'profit-filled',
  'home-设置-filled': 'settings-filled',
  'home-跑腿-outline': 'delivery-outline',
  'home-收款码': 'pay-code',
}

/** The address of an icon's picture. */
export const iconSrc = (name: string): string => (name ? `/static/icons/${files[name] ?? name}.svg` : '')
