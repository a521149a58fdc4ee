/** The straight line between two coordinates, in kilometres. */
export function calcDistanceFn(lat1: number, lng1: number, lat2: number, lng2: number): number {
  const rad = (degrees: number) => (degrees * Math.PI) / 180
  const half = (from: number, to: number) => Math.sin(rad(to - from) / 2) ** 2
  return (
    2 * 6371 * Math.asin(Math.sqrt(half(lat1, lat2) + Math.cos(rad(lat1)) * Math.cos(rad(lat2)) * half(lng1, lng2)))
  )
}
