/** True on a handset with a built-in scanner: they are Newland's, whose models are named NLS-… */
export const isScanEnv = (): boolean => /newland|\bNLS-/i.test(navigator.userAgent)
