import { expect, it } from 'vitest';
import { kinds, lateKinds } from '../../src/screens/kinds/table';
import { parseScriptCached } from '../../src/script';
import { allPieces } from './allPieces/allPieces';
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

it('"All pieces" has every kind of element under one of its names', () => {
  const shown = new Set(JSON.stringify(allPieces).match(/(?<="type":")\w+/g));
  const shownKinds = Object.entries(kinds).flatMap(([name, kind]) => (shown.has(name) ? [kind] : []));
  const missing = Object.keys(kinds).filter((name) => !shownKinds.includes(kinds[name]!));
  const missingLate = lateKinds.flatMap(([, ...names]) => names.filter((name) => !shown.has(name)));
  expect([...missing, ...missingLate]).toEqual([]);
});

function* scriptsIn(value: unknown): Iterable<string> {
  if (typeof value !== 'object' || value === null) return;
  for (const [name, part] of Object.entries(value)) {
    const [, computed] = (typeof part === 'string' && /^\$\{(.*)\}$/s.exec(part)) || [];
    if (computed) yield computed;
    else if (typeof part === 'string' && SCRIPTS.has(name)) yield part;
    else yield* scriptsIn(part);
  }
}
