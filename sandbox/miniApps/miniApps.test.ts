// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest';
import { checkElement } from '../../src/screens/authors/checkElement';
import { startTelling } from '../../src/screens/authors/tellAuthor';
import { kinds, lateKinds } from '../../src/screens/kinds/table';
import { parseScriptCached } from '../../src/script';
import { allPieces } from './allPieces/allPieces';
import type { Element } from './MiniApp';
import { APPS } from './platform';

const SCRIPTS = new Set([
  'init',
  'click_event',
  'onChange',
  'loader',
  'initiator',
  'updater',
  'when',
  'onReport',
  'onDone',
  'onError',
]);

const pages = APPS.flatMap((app) => [app, ...(app.pages ?? [])]);

it.each(pages)('the scripts of $code can be read', (page) => {
  const scripts = [...scriptsIn(page)];
  for (const script of scripts) expect(() => parseScriptCached(script), script).not.toThrow();
});

it('no page has a word that its elements don’t know', async () => {
  const late = await Promise.all(lateKinds.map(async ([load]) => Object.entries(await load())));
  const all = new Map([...Object.entries(kinds), ...late.flat()]);
  const warned = vi.spyOn(console, 'warn').mockImplementation(() => {});
  startTelling();
  for (const { code, screen } of pages) {
    for (const element of elementsIn(screen)) checkElement(code, element, all.get(element.type)!.attributes!);
  }
  expect(warned.mock.calls).toEqual([]);
});

it('"All pieces" has every kind of element under one of its names', () => {
  const shown = new Set(JSON.stringify(allPieces).match(/(?<="type":")\w+/g));
  const shownKinds = Object.entries(kinds).flatMap(([name, kind]) => (shown.has(name) ? [kind] : []));
  const missing = Object.keys(kinds).filter((name) => !shownKinds.includes(kinds[name]!));
  const missingLate = lateKinds.flatMap(([, ...names]) => names.filter((name) => !shown.has(name)));
  expect([...missing, ...missingLate]).toEqual([]);
});

function* elementsIn(part: unknown): Iterable<Element> {
  if (typeof part !== 'object' || part === null) return;
  if ('type' in part && /^[A-Z]/.test(String(part.type))) yield part as Element;
  for (const inner of Object.values(part)) yield* elementsIn(inner);
}

function* scriptsIn(value: unknown): Iterable<string> {
  if (typeof value !== 'object' || value === null) return;
  for (const [name, part] of Object.entries(value)) {
    const [, computed] = (typeof part === 'string' && /^\$\{(.*)\}$/s.exec(part)) || [];
    if (computed) yield computed;
    else if (typeof part === 'string' && SCRIPTS.has(name)) yield part;
    else yield* scriptsIn(part);
  }
}
