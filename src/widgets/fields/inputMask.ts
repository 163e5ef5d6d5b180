import { readPattern } from '../../core/values/readPattern';

/** The text of a field and where its caret stands. */
export interface TextEdit {
  text: string;
  caret: number;
}

/** What a field shows after an edit. */
export type EditRule = (before: TextEdit, after: TextEdit) => TextEdit;

interface Mask {
  pattern: string;
  /** Which of its signs stand for a character, and what that may be. Everything else is put in as it stands. */
  letters: ReadonlyMap<string, RegExp>;
}

const LETTERS: Mask['letters'] = new Map([
  ['0', /\d/],
  ['A', /[a-zA-Z0-9]/],
  ['S', /[a-zA-Z]/],
  ['U', /[A-Z]/],
  ['L', /[a-z]/],
]);
const WITHOUT_END = 100;

/** "00-00-00" takes digits in pairs, "num" any digits, and "XX:X=[a-c]" says itself what its letters stand for. */
function readMask(written: string): Mask {
  const [pattern = '', own = ''] = written.split(':');
  if (pattern === 'num') return { pattern: '0'.repeat(WITHOUT_END), letters: LETTERS };
  return { pattern, letters: new Map([...LETTERS, ...readLetters(own)]) };
}

/** Such as "A=[0-9],X=[a-c\,]", where "\," stands for a comma. A letter whose pattern is broken stands for itself. */
function readLetters(own: string): [string, RegExp][] {
  const written = [...own.matchAll(/(.)\??=((?:\\,|[^,=])+)/g)];
  return written.flatMap(([, letter = '', expression = '']) => {
    const pattern = readPattern(`^(?:${expression.replaceAll('\\,', ',')})$`);
    return pattern ? [[letter, pattern]] : [];
  });
}

/** Writes a text into a mask. */
export function maskText(mask: string, text: string): string {
  return write(readMask(mask), text);
}

/** A code from elsewhere in the groups of a mask. It may be longer than the mask lets anybody type, and stays whole. */
export function groupByMask(mask: string, code: string): string {
  const open = readMask(openMask(mask));
  const grouped = write(open, code);
  return typedIn(open, grouped) === code ? grouped : code;
}

/** Takes characters without end behind its groups: for codes of which nothing may get lost, however long they are. */
export function openMask(mask: string): string {
  const [pattern = '', ...own] = mask.split(':');
  if (pattern === 'num') return mask;
  return [pattern + (lettersOf(readMask(mask)).at(-1) ?? '').repeat(WITHOUT_END), ...own].join(':');
}

/** How many characters a mask has room for. */
export function roomIn(mask: string): number {
  return lettersOf(readMask(mask)).length;
}

/** The keyboard on which everything lies that a mask takes. */
export function keyboardFor(mask: string): 'numeric' | 'text' {
  return lettersOf(readMask(mask)).every((sign) => sign === '0') ? 'numeric' : 'text';
}

/**
 * What a field shows after the customer has edited it. The caret stays behind the character that it stood behind, and
 * deleting a sign of the mask takes the character beside it, as if the sign weren't there.
 */
export function maskEdit(written: string, before: TextEdit, after: TextEdit): TextEdit {
  const mask = readMask(written);
  if (isTooLong(mask, after.text)) return before;
  let typed = typedIn(mask, after.text);
  let behind = typedIn(mask, after.text.slice(0, after.caret)).length;
  const onlySignsWent = after.text.length < before.text.length && typed === typedIn(mask, before.text);
  if (onlySignsWent) {
    if (after.caret < before.caret) behind--;
    typed = typed.slice(0, Math.max(behind, 0)) + typed.slice(behind + 1);
  }
  return { text: write(mask, typed), caret: write(mask, typed.slice(0, Math.max(behind, 0))).length };
}

function write(mask: Mask, text: string): string {
  const typed = [...typedIn(mask, text)];
  let written = '';
  for (const sign of mask.pattern) {
    const fits = mask.letters.get(sign);
    while (fits && typed.length && !fits.test(typed[0]!)) typed.shift();
    if (!typed.length) break;
    written += fits ? typed.shift() : sign;
  }
  return written;
}

/** Then an edit changes nothing: what is left of a number may be somebody else's. */
function isTooLong(mask: Mask, text: string): boolean {
  const signs = lettersOf(mask);
  const pattern = mask.pattern + (signs.at(-1) ?? '').repeat(text.length);
  return typedIn({ ...mask, pattern }, text).length > signs.length;
}

function lettersOf({ pattern, letters }: Mask): string[] {
  return [...pattern].filter((sign) => letters.has(sign));
}

/** The text without what the mask puts in by itself, and without what fits nowhere. */
function typedIn({ pattern, letters }: Mask, text: string): string {
  let place = 0;
  let typed = '';
  for (const character of text) {
    while (place < pattern.length && !letters.has(pattern[place]!) && pattern[place] !== character) place++;
    const fits = letters.get(pattern[place] ?? '');
    if (fits && !fits.test(character)) continue;
    if (fits) typed += character;
    place++;
  }
  return typed;
}
