import type { Row } from '@/selection'

/** A row's chosen count in its units, for the person who packs the flowers. */
export const counts = ({ bigCount, smallCount, bigUnit, smallUnit, property }: Row) =>
  [
    { count: Number(bigCount), unit: Number(property) === 0 ? '份' : bigUnit || '扎' },
    { count: Number(smallCount), unit: smallUnit || '支' },
  ].filter(({ count }) => count > 0)

export const countText = (row: Row): string =>
  counts(row)
    .map(({ count, unit }) => count + unit)
    .join('/')
