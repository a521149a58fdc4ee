/**
 * For a form that is open on two phones, its `changed`: the fields that are others than in one of the earlier states, which
 * are the record as it was loaded, and as each try has sent it that may have got no answer.
 */
export function changedFields<Part extends object>(now: Part, earlier: Part[]): string {
  const text = (part: Part, field: string) => JSON.stringify(part[field as keyof Part])
  const isChanged = (field: string) => earlier.some((one) => text(one, field) !== text(now, field))
  return ['id', ...Object.keys(now).filter(isChanged)].join(',')
}
