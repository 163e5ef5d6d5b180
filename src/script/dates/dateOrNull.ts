/** Null for a date that is outside the range of JavaScript's. */
export function dateOrNull(date: Date): Date | null {
  return Number.isNaN(date.getTime()) ? null : date;
}
