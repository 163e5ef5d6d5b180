import { expect, it } from 'vitest';
import { parseScriptCached } from '../../src/script';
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

function* scriptsIn(value: unknown): Iterable<string> {
  if (typeof value !== 'object' || value === null) return;
  for (const [name, part] of Object.entries(value)) {
    const [, computed] = (typeof part === 'string' && /^\$\{(.*)\}$/s.exec(part)) || [];
    if (computed) yield computed;
    else if (typeof part === 'string' && SCRIPTS.has(name)) yield part;
    else yield* scriptsIn(part);
  }
}
