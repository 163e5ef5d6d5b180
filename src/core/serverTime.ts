/** How far the back end's clock is ahead of this phone's. */
let aheadMs = 0;

/**
 * The time by the back end's clock, in milliseconds. Phones' own clocks are often wrong, by minutes or by years:
 * whatever is compared with the back end's times, kept or shown to others takes this one.
 */
export function serverNow(): number {
  return Date.now() + aheadMs;
}

/**
 * Learns from the `Date` of an answer, which tells whole seconds and was written at some moment since the call went
 * out. What is known already stays within that doubt, so that a right clock is left alone.
 */
export function learnServerTime(date: string | null, askedAt: number): void {
  const told = Date.parse(date ?? '');
  if (Number.isNaN(told)) return;
  const least = told - Date.now();
  const most = told + 1000 - askedAt;
  aheadMs = Math.min(Math.max(aheadMs, least), most);
}
