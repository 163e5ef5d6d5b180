import { expect, test } from 'vitest';
import { random } from '../testing/random';
import { replaceMatches } from './replaceMatches';

const PIECES = [
  ...['a', 'b', '1', '-', '.', '[ab]', '[^a-]', '[]', String.raw`\d`, String.raw`\w`, String.raw`\x61`],
  ...['*', '+', '?', '*?', '+?', '{2}', '{1,2}?', '|', '^', '$', String.raw`\b`, String.raw`\B`],
  ...['(', '(?:', '(?=', '(?!', '(?<=', '(?<!', '(?<name>', ')', ')', ')', String.raw`\1`, String.raw`\2`],
];

function expressionOrNull(pattern: string): RegExp | null {
  try {
    return new RegExp(pattern, 'g');
  } catch {
    return null;
  }
}

test("finds the same as the browser's search", () => {
  const next = random(1);
  const textOf = (pieces: string[], most: number) =>
    Array.from({ length: next(most) }, () => pieces[next(pieces.length)]).join('');
  const show = (groups: readonly (string | undefined)[]) => `<${groups.map(String)}>`;

  let compared = 0;
  for (let count = 0; count < 20_000; count++) {
    const pattern = textOf(PIECES, 12);
    const text = textOf(['a', 'b', '1', '-', ' ', '\n'], 9);
    const expression = expressionOrNull(pattern);
    const expected = expression
      ? text.replace(expression, (...match) => show(match.slice(0, match.findIndex(Number.isInteger))))
      : text;
    expect(replaceMatches(text, pattern, show), `${pattern} in ${JSON.stringify(text)}`).toBe(expected);
    if (expression) compared++;
  }
  expect(compared).toBeGreaterThan(3000);
});
