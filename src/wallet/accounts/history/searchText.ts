import { foldAccents as foldPlain } from '../../../core/values/searchText';

/** Without the accents that people leave out while typing, and safe to stand in a pattern. */
export function foldAccents(text: string): string {
  return foldPlain(text).replace(/[+*()]/g, '\\$&');
}

export function normalizeSearchText(text: string): string {
  return singleBlanked(foldAccents(text).replace(/-+/g, ''));
}

/** Tells whether a text holds what was searched for, whatever its case, accents, dashes and blanks. */
export function searchMatcher(searchText: string): (candidate: string) => boolean {
  // Numbers are shown in pairs, and so people type them.
  const wanted = /^[\d\s+]*$/.test(searchText) ? searchText.replace(/\s/g, '') : searchText;
  const pattern = compile(withoutAccents(normalizeSearchText(wanted)));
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
