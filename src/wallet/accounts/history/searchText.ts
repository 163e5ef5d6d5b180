const FOLDED: readonly (readonly [RegExp, string])[] = [
  [/[éêè]/g, 'e'],
  [/[àâä]/g, 'a'],
  [/[ìîï]/g, 'i'],
  [/[òöô]/g, 'o'],
  [/ç/g, 'c'],
  [/[+*()]/g, '\\$&'],
];

/** Without the accents that people leave out while typing, and safe to stand in a pattern. */
export function foldAccents(text: string): string {
  return FOLDED.reduce((folded, [letters, plain]) => folded.replace(letters, plain), text);
}

export function normalizeSearchText(text: string): string {
  return singleBlanked(foldAccents(text).replace(/-+/g, ''));
}

/** Tells whether a text holds what was searched for, whatever its case, accents, dashes and blanks. */
export function searchMatcher(searchText: string): (candidate: string) => boolean {
  const pattern = compile(withoutAccents(normalizeSearchText(searchText)));
  return (candidate) => pattern.test(withoutAccents(singleBlanked(candidate.replace(/-+/g, ''))));
}

/** A text that is no pattern, such as a lone "[", is looked for as it stands. */
function compile(text: string): RegExp {
  try {
    return new RegExp(text, 'i');
  } catch {
    return new RegExp(text.replace(/\\([+*()])/g, '$1').replace(/[\\^$.*+?()[\]{}|]/g, '\\$&'), 'i');
  }
}

function withoutAccents(text: string): string {
  return text.normalize('NFD').replace(/\p{M}/gu, '');
}

function singleBlanked(text: string): string {
  return text.replace(/\s+/g, ' ').trim();
}
