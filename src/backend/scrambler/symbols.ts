const RANGE = 61;

/** Shortest list of symbols for each table size. */
const TABLE_SIZES = [
  { from: 514, size: 256 },
  { from: 258, size: 128 },
  { from: 130, size: 64 },
  { from: 66, size: 32 },
];

/**
 * Makes each byte depend on all before it, as the back end does. Bytes below 61 keep "+" and "/" out of the Base64 text
 * that is made of them; the alphabet then always completes the table to all 64 symbols, so that no two characters share
 * one.
 */
function mixBytes(bytes: Uint8Array): Uint8Array {
  let mixed = 0;
  return bytes.map((byte) => {
    mixed = (mixed * 7 + byte) % RANGE;
    return mixed;
  });
}

/** The symbols that a key and two seeds stand for, in their order and with repeats. */
export function symbolList(seedA: string, key: string, seedB: string): string[] {
  const bytes = mixBytes(new TextEncoder().encode(`${key}_${seedB}`));
  const symbols = [...btoa(String.fromCharCode(...bytes)).replaceAll('=', '')];
  const table = TABLE_SIZES.find(({ from }) => symbols.length >= from);
  if (!table) throw new Error('Invalid key length');
  return rotateList(symbols, digitProduct(seedA, table.size / 2));
}

/** Every symbol once: those of the list first, then the rest of the alphabet. */
export function dedupeSymbols(symbols: readonly string[], alphabet: string): string[] {
  return [...new Set([...symbols, ...alphabet])];
}

export function rotateList<T>(list: readonly T[], offset: number): T[] {
  const start = list.length && offset % list.length;
  return [...list.slice(start), ...list.slice(0, start)];
}

/** Reduced at each digit: the product of a long number's digits is too big to be exact. */
export function digitProduct(text: string, modulo: number): number {
  return [...text.replace(/\D/g, '')].reduce((product, digit) => (product * Number(digit)) % modulo, 1);
}
