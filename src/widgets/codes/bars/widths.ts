/** How wide the light and the dark stretches along a line are, in turn. */
export type Widths = readonly number[];

/** Beside a code all is light. Printed are ten modules, the width of its thinnest bar; a hand or a fold may hide some. */
const QUIET = 5;

export function isQuiet(width: number | undefined, module: number): boolean {
  return width !== undefined && width > QUIET * module;
}

/** Not a number where the line ends before. */
export function widthOf(widths: Widths, from: number, count: number): number {
  let total = 0;
  for (let place = from; place < from + count; place++) total += widths[place] ?? Number.NaN;
  return total;
}

/** Whether bars and gaps that are the same in each code are there. */
export function areAbout(widths: Widths, from: number, modules: readonly number[], module: number): boolean {
  return modules.every((wanted, index) => Math.abs(widths[from + index]! / module - wanted) < 0.7);
}
