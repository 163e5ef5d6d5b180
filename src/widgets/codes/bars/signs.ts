/** How many modules wide the bars and gaps of a sign are, in turn. */
export type Sign = readonly number[];

/** Reads "212222 222122". */
export function signsOf(digits: string): readonly Sign[] {
  return digits.split(' ').map((sign) => [...sign].map(Number));
}

/** For kinds that know only thin and wide: reads "00110". How wide the wide ones are differs, from 2 to 3. */
export function thinOrWide(marks: string): Sign {
  return [...marks].map((mark) => (mark === '1' ? 2.5 : 1));
}
