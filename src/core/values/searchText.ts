const FOLDED: Readonly<Record<string, string>> = { e: 'éêè', a: 'àâä', i: 'ìîï', o: 'òöô', c: 'ç' };
const PLAIN = new Map(
  Object.entries(FOLDED).flatMap(([letter, accented]) =>
    [...accented].map((each) => [each, letter] as const),
  ),
);

/** Small letters without their accents. */
export function foldAccents(text: string): string {
  return text.replace(/[éêèàâäìîïòöôç]/g, (letter) => PLAIN.get(letter)!);
}

/** A name or a search word as they are compared: no accents, no dashes, and the same blank everywhere. */
export function normalizeSearchText(text: string, blank = ' '): string {
  return foldAccents(text).replace(/-+/g, '').replace(/\s+/g, blank).trim();
}
