import { readdirSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { LANGUAGES, languageFile, readTextTables } from './textFiles';

const tables = [...readTextTables().values()];
const texts = new Map(tables.flatMap((table) => Object.entries(table)));
const groups = new Set([...texts.keys()].map(groupOf));
const textsAndGroups = new Set([...texts.keys()].flatMap(pathOf));

/** Named by the back end: how long a bundle lasts. */
const UNITS = ['HOUR', 'DAY', 'WEEK', 'MONTH'].flatMap((unit) => [unit, `${unit}S`]);

const sources = readdirSync('src', { recursive: true, encoding: 'utf8' })
  .filter((file) => /\.tsx?$/.test(file) && !file.includes('.test.'))
  .map((file) => ({ file, code: readFileSync(`src/${file}`, 'utf8') }));

test('every key has one text in each language, with the same values to fill in', () => {
  for (const language of LANGUAGES) languageFile(tables, language);
  const incomplete = [...texts].filter(
    ([, { fr, en }]) => !fr?.trim() || !en?.trim() || gaps(fr) !== gaps(en),
  );
  expect(incomplete).toEqual([]);
});

test('no French sign stands alone on the next line', () => {
  const text = { fr: 'Billet n° 4, « Pelouse » : à 80 % !', en: 'Ticket no. 4, “Pitch”: 80%!' };
  expect(languageFile([{ 'A.B': text }], 'fr')).toEqual({
    A: { B: 'Billet n°\u00a04, «\u00a0Pelouse\u00a0»\u00a0: à 80\u00a0%\u00a0!' },
  });
});

test('every key that the code shows has a text', () => {
  const missing = sources.flatMap(({ file, code }) =>
    shownKeys(code)
      .filter((key) => !textsAndGroups.has(key))
      .map((key) => `${file}: ${key}`),
  );
  expect(missing).toEqual([]);
});

test('no text is left that nothing shows any longer', () => {
  const literals = new Set([...UNITS, ...sources.flatMap(({ code }) => literalsOf(code))]);
  const beginnings = sources.flatMap(({ code }) => [...code.matchAll(/`([A-Z][\w.]+)\$\{/g)]);
  const unused = [...texts.keys()].filter(
    (key) =>
      !pathOf(key).some((part) => literals.has(part)) &&
      !beginnings.some(([, beginning = '']) => key.startsWith(beginning)),
  );
  expect(unused).toEqual([]);
});

/**
 * Keys handed to `translate`, and keys in tables: those that look like a sister of a key with a text. What
 * `reasonOf`, `parseServerResponse` and `refusalKeys` put before a code is only the beginning of a key.
 */
function shownKeys(code: string): string[] {
  const translated = [...code.matchAll(/\btranslate\(([^()]*)\)/g)].flatMap(([, given = '']) =>
    literalsOf(given.replace(/params: \{[^}]*\}/, '')).filter((key) => /^[A-Z][\w.]+$/.test(key)),
  );
  const whole = code.replace(/(parseServerResponse\(|refusalKeys:|[rR]easonOf\([\w.]+,)\s*'[^']*'/g, '');
  const listed = literalsOf(whole).filter(
    (key) => /^[A-Z][\w.]*\.\w+$/.test(key) && groups.has(groupOf(key)),
  );
  return [...new Set([...translated, ...listed])];
}

/** The texts in quotes, as attributes too, and the fixed beginnings of composed ones. */
function literalsOf(code: string): string[] {
  return [...code.matchAll(/'([^'\n]*)'|="([^"\n]*)"|`([\w.]+)\.\$\{/g)].map(
    ([, quoted, attribute, start]) => quoted ?? attribute ?? start ?? '',
  );
}

function groupOf(key: string): string {
  return key.slice(0, Math.max(0, key.lastIndexOf('.')));
}

/** "A.B.C" lies on "A", "A.B" and itself. */
function pathOf(key: string): string[] {
  const parts = key.split('.');
  return parts.map((_, index) => parts.slice(0, index + 1).join('.'));
}

function gaps(text: string): string {
  return [...text.matchAll(/\{\w+\}/g)].map(String).sort().join();
}
