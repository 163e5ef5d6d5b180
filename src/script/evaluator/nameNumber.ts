const numbers = new Map<string, number>();

/** Every name has its number: variables are found by it much faster than by a text. */
export function nameNumber(name: string): number {
  let number = numbers.get(name);
  if (number === undefined) {
    number = numbers.size;
    numbers.set(name, number);
  }
  return number;
}
