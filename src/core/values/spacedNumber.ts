/** A phone number in pairs, as people read it out: "71 23 45 67". The numbers of home boxes hold letters and stay as they are. */
export function spacedNumber(number: string): string {
  return /^\d+$/.test(number) ? number.replace(/\B(?=(\d{2})+$)/g, '\u00a0') : number;
}
