import { readdirSync, readFileSync } from 'node:fs';
import browsers, { type CompatStatement, type Identifier } from '@mdn/browser-compat-data';
import { expect, test } from 'vitest';

/** The last Chrome for Android 7, where many cheap phones stay. */
const OLDEST_CHROME = 119;

/** New methods of the language's own objects don't even compile: see `lib` in `tsconfig.json`. */
test('the code calls nothing that the oldest phones lack', () => {
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' });
  const found = files
    .filter((file) => /\.tsx?$/.test(file) && !file.includes('.test.'))
    .flatMap((file) => {
      const code = readFileSync(`src/${file}`, 'utf8');
      const calls = code.match(/\bnew [A-Z]\w+|(?<![\w.])[A-Z]\w+\.\w+/g) ?? [];
      // iPhones with iOS 15 lack these, and read nothing of a file in which an expression looks behind a match.
      const others = code.match(/\(\?<[=!]|\.to(Sorted|Reversed|Spliced)\(/g) ?? [];
      return [...calls.filter(isTooNew), ...others].map((piece) => `${file}: ${piece}`);
    });
  expect(found).toEqual([]);
  expect(['URL.canParse', 'URL.createObjectURL', 'new CloseWatcher', 'new URL'].map(isTooNew)).toEqual([
    ...[true, false, true, false],
  ]);
});

/** Of "new URL" or "URL.parse". */
function isTooNew(call: string): boolean {
  const [owner = '', member] = call.replace('new ', '').split('.');
  const known: Identifier | undefined = browsers.api[owner];
  const feature = member ? known?.[`${member}_static`] : known;
  return feature?.__compat !== undefined && !isInOldest(feature.__compat);
}

function isInOldest({ support }: CompatStatement): boolean {
  return [support.chrome_android].flat().some((statement) => {
    const { version_added: since, flags, prefix, alternative_name } = statement ?? {};
    const isPlain = !flags && !prefix && !alternative_name;
    return isPlain && Number.parseInt(String(since).replace('≤', ''), 10) <= OLDEST_CHROME;
  });
}
