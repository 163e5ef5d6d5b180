import { nationalNumber } from './phoneNumber';

/** A text as it is searched: in small letters, without accents, dashes and blanks. */
export function normalizeSearchText(text: string): string {
  return text
    .normalize('NFD')
    .replace(/[\p{M}\s-]/gu, '')
    .toLowerCase();
}

/**
 * Tells whether texts hold every word that was searched for, whichever of them holds which. Numbers are shown in pairs,
 * and so people type them; receipts write them with the country's code, and histories without.
 */
export function searchMatcher(search: string): (...texts: readonly string[]) => boolean {
  const isNumber = /^[\d\s+-]*$/.test(search);
  const words = (isNumber ? [withoutCode(search)] : search.split(/\s+/))
    .map(normalizeSearchText)
    .filter(Boolean);
  return (...texts) => {
    const searched = texts.map(normalizeSearchText);
    return words.every((word) => searched.some((text) => text.includes(word)));
  };
}

/** Only after "+": other digits may be anything, such as a reference. */
function withoutCode(number: string): string {
  const isDialled = number.trimStart().startsWith('+');
  return (isDialled && nationalNumber(number).replace('+', '')) || number;
}
