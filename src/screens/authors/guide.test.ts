// @vitest-environment happy-dom
import { readFileSync } from 'node:fs';
import { beforeAll, expect, test, vi } from 'vitest';
import { evalScript, parseScriptCached, scriptText } from '../../script';
import { sharedBuiltins } from '../../script/builtins/sharedBuiltins';
import { signedInStore } from '../../testing/signedInStore';
import type { AttributeType } from '../format/attributes';
import type { ScreenKind } from '../format/kind';
import { outermostPlace, type Place } from '../format/Place';
import { kinds, lateKinds } from '../kinds/table';
import { innerNatives, outerNatives } from '../scripts/pageNatives';
import { makePageData, ScriptContext } from '../scripts/ScriptContext';
import { readMiniService } from '../services/MiniServiceRecord';
import { startEngine } from '../startEngine';

const guide = readFileSync('docs/published-pages.md', 'utf8');
const data = makePageData(readMiniService({ code: 'TEST', name: 'Test', version: '1', build: 1 }));
let place: Place;

beforeAll(async () => {
  // Some examples show what goes wrong.
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  await signedInStore();
  startEngine();
  place = outermostPlace(ScriptContext.forPage(data));
});

const blocks = Array.from(guide.matchAll(/^```script\n(.*?)^```/gms), ([, script = '']) => script);
const examples = [
  ...blocks.flatMap((script) => {
    const [, result] = /# → (.*)\n$/.exec(script) ?? [];
    return result === undefined ? [] : [[script, result] as const];
  }),
  ...Array.from(
    guide.matchAll(/`([^`]+)` → `([^`]*)`/g),
    ([, script = '', result = '']) => [script, result] as const,
  ),
];

test.each(examples)('%s gives %s', (script, result) => {
  const { interpreter } = place.context.inner();
  expect(scriptText(evalScript(interpreter, script)).replace(/\s/g, ' ')).toBe(result);
});

test.each(blocks)('this can be read: %s', (script) => {
  expect(() => parseScriptCached(script)).not.toThrow();
});

test('every function that scripts can call has its line', () => {
  const described = sectionsOf('All functions').flatMap((section) =>
    Array.from(section.matchAll(/^\| `(\w+)\(/gm), ([, name]) => name),
  );
  const natives = [...innerNatives(data), ...outerNatives(data)].map(([name]) => name);
  expect(described.sort()).toEqual([...new Set([...sharedBuiltins().keys(), ...natives])].sort());
});

test('every element has its line, with all that it knows', async () => {
  const all: Record<string, ScreenKind> = { ...kinds };
  for (const [load, ...names] of lateKinds) {
    const late = await load();
    for (const name of names) all[name] = late[name]!;
  }
  const described = sectionsOf('All elements').flatMap((section) => {
    const [, common = ''] = /^All of them know (.*)$/m.exec(section) ?? [];
    return Array.from(section.matchAll(/^- (`.*?`)(?: \((.*?)\))?: /gm), ([, names = '', own = '']) => {
      const attributes = namesIn(common + own);
      return namesIn(names).map((name) => [name, attributes]);
    }).flat();
  });
  const known = Object.entries(all).map(([name, { attributes = {} }]) => [name, markedNamesOf(attributes)]);
  expect(Object.fromEntries(described)).toEqual(Object.fromEntries(known));
});

const namesIn = (text: string) => Array.from(text.matchAll(/`(.*?)`/g), ([, name]) => name).sort();

/** "name!" for what has to be there, "text$" for what may be computed. */
function markedNamesOf(attributes: Readonly<Record<string, AttributeType<unknown>>>): string[] {
  const marked = Object.entries(attributes).map(([name, read]) => {
    const isNeeded = resultOf(() => read(undefined, place)) === FAILED;
    const isComputed = ANSWERS.some((answer) =>
      JSON.stringify(resultOf(() => read(`\${${answer}}`, place)) ?? '').includes('42'),
    );
    return name + (isNeeded ? '!' : '') + (isComputed ? '$' : '');
  });
  return marked.sort();
}

/** Some attributes take a list or a map only. */
const ANSWERS = ['6 * 7', '[{label: 6 * 7, initial: 6 * 7}]', '{a: 6 * 7}'];
const FAILED = 'failed';

function resultOf(read: () => unknown): unknown {
  try {
    return read();
  } catch {
    return FAILED;
  }
}

function sectionsOf(chapter: string): string[] {
  const [, text = ''] = guide.split(`\n## ${chapter}\n`);
  return text.split('\n## ')[0]!.split('\n### ');
}
