/** A phone number in pairs, as people read it out: "71 23 45 67", "391 23 45". The numbers of home boxes hold letters and stay as they are. */
export function spacedNumber(number: string): string {
  return /^\d+$/.test(number) ? number.replace(/\d\d(?=(\d\d)+$)/g, '$&\u00a0') : number;
}
