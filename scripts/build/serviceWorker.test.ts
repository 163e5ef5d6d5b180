import { readdirSync, readFileSync } from 'node:fs';
import { expect, it } from 'vitest';
import { serviceWorker } from './serviceWorker';

it('leaves to others what docs/nginx.conf passes on to them', () => {
  const [, names = ''] = /location ~ \^\/\((.+)\)\//.exec(readFileSync('docs/nginx.conf', 'utf8')) ?? [];
  const { navigateFallbackDenylist: others = [] } = serviceWorker(new Set()).workbox;
  const isLeft = (name: string) => others.some((pattern) => pattern.test(`/${name}/terms`));

  expect(names).toContain('v1');
  expect(names.split('|').filter((name) => !isLeft(name))).toEqual([]);
  // Nor does a tapped notification look for the app in a window with such a document.
  expect(readFileSync('public/notifications.js', 'utf8')).toContain(String(others[0]));
});

it('keeps no file for ever that has the same name in the next release', () => {
  const code = serviceWorker(new Set()).workbox.runtimeCaching?.[0]?.urlPattern as RegExp;
  const names = readdirSync('public/assets').map((name) => `/assets/${name}`);
  expect(names.filter((name) => code.test(name))).toEqual([]);
});
