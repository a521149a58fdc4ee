/**
 * Opens the phone's dialler with a number. The user places the call there, so the app needs no permission for it.
 * What follows the number, such as "转801", stays out.
 */
export function callUp(number: string | number) {
  const dialled = /^[\d\s()+-]+/.exec(String(number).normalize('NFKC').trim())?.[0].replace(/[^\d+]/g, '')
  if (dialled) location.href = `tel:${dialled}`
}
