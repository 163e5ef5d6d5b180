/** The text of a field and where its caret stands. */
export interface TextEdit {
  text: string;
  caret: number;
}

/** What a field shows after an edit. */
export type EditRule = (before: TextEdit, after: TextEdit) => TextEdit;

/** Which signs of a mask stand for a character, and what that may be. */
export type MaskLetters = ReadonlyMap<string, RegExp>;

const DIGITS: MaskLetters = new Map([
  ['0', /\d/],
  ['#', /\d/],
]);

/** Writes a text into a mask such as "00-00-00-00": 0 and # take a digit, everything else is put in as it stands. */
export function maskText(mask: string, text: string, letters = DIGITS): string {
  const typed = [...typedIn(mask, text, letters)];
  let written = '';
  for (const sign of mask) {
    const fits = letters.get(sign);
    while (fits && typed.length && !fits.test(typed[0]!)) typed.shift();
    if (!typed.length) break;
    written += fits ? typed.shift() : sign;
  }
  return written;
}

/** A code from elsewhere in the groups of a mask. It may be longer than the mask lets anybody type, and stays whole. */
export function groupByMask(mask: string, code: string): string {
  if (/\D/.test(code)) return code;
  const masked = maskText(mask, code);
  return masked + code.slice(masked.replace(/\D/g, '').length);
}

/**
 * What a field shows after the customer has edited it. The caret stays behind the character that it stood behind, and
 * deleting a sign of the mask takes the character beside it, as if the sign weren't there.
 */
export function maskEdit(mask: string, before: TextEdit, after: TextEdit, letters = DIGITS): TextEdit {
  // One key too many changes nothing: the last character must not fall out at the other end.
  const isFull = before.text.length === mask.length;
  if (isFull && after.text.length === before.text.length + 1) return before;
  let typed = typedIn(mask, after.text, letters);
  let behind = typedIn(mask, after.text.slice(0, after.caret), letters).length;
  const onlySignsWent =
    after.text.length < before.text.length && typed === typedIn(mask, before.text, letters);
  if (onlySignsWent) {
    if (after.caret < before.caret) behind--;
    typed = typed.slice(0, Math.max(behind, 0)) + typed.slice(behind + 1);
  }
  return {
    text: maskText(mask, typed, letters),
    caret: maskText(mask, typed.slice(0, Math.max(behind, 0)), letters).length,
  };
}

/** The text without what the mask puts in by itself, and without what fits nowhere. */
function typedIn(mask: string, text: string, letters: MaskLetters): string {
  let place = 0;
  let typed = '';
  for (const character of text) {
    while (place < mask.length && !letters.has(mask[place]!) && mask[place] !== character) place++;
    const fits = letters.get(mask[place] ?? '');
    if (fits && !fits.test(character)) continue;
    if (fits) typed += character;
    place++;
  }
  return typed;
}
