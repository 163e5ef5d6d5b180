/** How often phones use something up. */
export const STEP = 10 * 60_000;

/** Which applications do, and what each takes in one step: kilobytes and seconds. */
const APPLICATIONS: readonly [name: string, kilobytes: number, seconds: number][] = [
  ['TikTok', 1500, 25],
  ["What's_App", 1300, 32],
  ['Facebook', 800, 15],
  ['YouTube_TLS', 700, 12],
  ['Instagram', 350, 8],
  ['Default', 300, 4],
  ['Facebook_Messenger', 100, 6],
  ['Twitter', 70, 2],
];

export const DATA_USE = APPLICATIONS.reduce((sum, [, kilobytes]) => sum + kilobytes, 0);

/** What each application has used within some time. */
export function applicationsWithin(milliseconds: number) {
  const steps = Math.max(0, Math.floor(milliseconds / STEP));
  return APPLICATIONS.map(([application, kilobytes, seconds]) => ({
    application,
    kilobytes: kilobytes * steps,
    seconds: seconds * steps,
  }));
}
