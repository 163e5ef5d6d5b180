import { type EditRule, type MaskLetters, maskEdit } from '../../widgets/fields/inputMask';

const LETTERS: MaskLetters = new Map([
  ['0', /[0-9]/],
  ['A', /[a-zA-Z0-9]/],
  ['S', /[a-zA-Z]/],
  ['U', /[A-Z]/],
  ['L', /[a-z]/],
]);

const LONGEST_AMOUNT = 16;

/** What may be typed into a text field: "money: :9" groups an amount, "num" takes digits, "00-00" fills a pattern. */
export function readTextMask(mask: string): EditRule | undefined {
  if (!mask) return undefined;
  const [pattern = '', second, third = ''] = mask.split(':');
  if (pattern.startsWith('money')) {
    return groupWholeAmount(second || ' ', /^\d+$/.test(third) ? Number(third) : LONGEST_AMOUNT);
  }
  if (pattern === 'num') return (_, after) => keep(after, /\d/);
  const letters = new Map([...LETTERS, ...readLetters(second)]);
  return (before, after) => maskEdit(pattern, before, after, letters);
}

/** Such as "A=[0-9],X=[a-c\,]", where "\," stands for a comma. */
function readLetters(overrides = ''): [string, RegExp][] {
  return overrides
    .split(/(?<!\\),/)
    .map((entry) => entry.split('='))
    .filter(([letter, expression]) => letter && expression)
    .map(([letter, expression]) => [
      letter!.replace(/\?$/, ''),
      new RegExp(`^(?:${expression!.replaceAll('\\,', ',')})$`),
    ]);
}

/** Groups digits in threes. An edit that brings in anything else changes nothing; deleting always works. */
function groupWholeAmount(separator: string, longest: number): EditRule {
  const plain = (text: string) => text.replaceAll(separator, '');
  return (before, after) => {
    const [digits, digitsBefore] = [plain(after.text), plain(before.text)];
    if (digits === digitsBefore) return after;
    const isDeletion = digits.length < digitsBefore.length;
    if (!isDeletion && (digits.length > longest || /\D/.test(digits))) return before;
    if (/\D/.test(digits)) return after;
    const text = digits.replace(/\B(?=(\d{3})+$)/g, () => separator);
    const behindCaret = plain(after.text.slice(after.caret)).length;
    let caret = text.length;
    while (plain(text.slice(caret)).length < behindCaret) caret--;
    return { text, caret };
  };
}

function keep({ text, caret }: { text: string; caret: number }, wanted: RegExp) {
  const kept = (part: string) => [...part].filter((character) => wanted.test(character)).join('');
  return { text: kept(text), caret: kept(text.slice(0, caret)).length };
}
