/**
 * For a form that is open on two phones: the fields that are others than in one of the earlier states, which are the
 * record as it was loaded, and as each try has sent it that may have got no answer.
 */
export function changedIn<Part extends object>(now: Part, earlier: Part[]): string[] {
  const text = (part: Part, field: string) => JSON.stringify(part[field as keyof Part])
  return Object.keys(now).filter((field) => earlier.some((one) => text(one, field) !== text(now, field)))
}

/** The same as the backend reads it, in `changed`. */
export const changedFields = <Part extends object>(now: Part, earlier: Part[]): string =>
  ['id', ...changedIn(now, earlier)].join(',')
