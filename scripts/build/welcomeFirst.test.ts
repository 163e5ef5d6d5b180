import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import { WELCOME_SCRIPT } from './welcomeFirst';

it('puts a script into the page that docs/nginx.conf lets run', () => {
  const [, allowed] = /'sha256-([^']+)'/.exec(readFileSync('docs/nginx.conf', 'utf8')) ?? [];
  expect(allowed).toBe(createHash('sha256').update(WELCOME_SCRIPT).digest('base64'));
});
