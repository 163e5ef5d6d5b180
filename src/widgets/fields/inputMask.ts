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
  return /\D/.test(code) ? code : maskText(openMask(mask), code);
}

/** Takes digits without end behind its groups: for codes of which nothing may get lost, however long they are. */
export function openMask(mask: string): string {
  return mask + '0'.repeat(100);
}

/** How many characters a mask has room for. */
export function roomIn(mask: string, letters = DIGITS): number {
  return [...mask].filter((sign) => letters.has(sign)).length;
}

/**
 * What a field shows after the customer has edited it. The caret stays behind the character that it stood behind, and
 * deleting a sign of the mask takes the character beside it, as if the sign weren't there.
 */
export function maskEdit(mask: string, before: TextEdit, after: TextEdit, letters = DIGITS): TextEdit {
  if (isTooLong(mask, after.text, letters)) return before;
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

/** Then an edit changes nothing: what is left of a number may be somebody else's. */
function isTooLong(mask: string, text: string, letters: MaskLetters): boolean {
  const lastLetter = [...mask].findLast((sign) => letters.has(sign)) ?? '';
  return typedIn(mask + lastLetter.repeat(text.length), text, letters).length > roomIn(mask, letters);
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
