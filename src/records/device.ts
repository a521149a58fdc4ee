/** Where a device stands; the front desk has no word of its own in the names of the fields. */
export type DevicePlace = '' | 'make' | 'mt'

type Placed<Field extends string> = Field | `${'make' | 'mt'}${Capitalize<Field>}`

/** The printers of one place: one for slips, one for labels, each known by its serial number and its key. */
export type Printers = Record<'printSn' | 'printKey' | 'printLabelSn' | 'printLabelKey', string>

export type AllPrinters = Record<Placed<keyof Printers>, string>

/** The speakers of all places, by serial number and version. */
export type AllSpeakers = Record<Placed<'lbSn' | 'lbVersion'>, string>

/** The name of a place's field: `makePrintSn`. */
export const fieldAt = <Field extends string>(place: DevicePlace, field: Field): Placed<Field> =>
  (place ? place + field[0]!.toUpperCase() + field.slice(1) : field) as Placed<Field>
