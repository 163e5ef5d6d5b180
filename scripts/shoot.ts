import { mkdirSync } from 'node:fs';
import { join, parse, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { parseArgs } from 'node:util';
import type { Page } from 'playwright-core';
import { openApp } from '../tests/support/openApp';
import { prepareApp } from '../tests/support/prepareApp';

/** A file for `--steps` exports this by default: it taps its way to what the picture shall show. */
export type Steps = (page: Page) => Promise<unknown>;

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    as: { type: 'string' },
    out: { type: 'string', default: '/tmp/yondo-pictures' },
    steps: { type: 'string' },
  },
});
const steps: Steps | undefined =
  values.steps && (await import(pathToFileURL(resolve(values.steps)).href)).default;

/** Of the page and the steps, so that no picture takes the place of another's. */
const name = [positionals[0] ?? 'start', parse(values.steps ?? '').name]
  .join('/')
  .match(/[\w-]+/g)
  ?.join('-');

const GABORONE = { latitude: -24.6545, longitude: 25.9086 };

mkdirSync(values.out, { recursive: true });
const cleanUp = await prepareApp();
try {
  for (const language of ['fr', 'en'] as const) {
    for (const dark of [false, true]) await takePicture(language, dark);
  }
} finally {
  cleanUp();
}

async function takePicture(language: 'fr' | 'en', dark: boolean): Promise<void> {
  const { page, close } = await openApp({
    as: values.as,
    path: positionals[0],
    position: GABORONE,
    language,
    dark,
  });
  await page.waitForLoadState('networkidle');
  await steps?.(page);
  const file = join(values.out, `${name}-${language}-${dark ? 'dark' : 'light'}.png`);
  await page.screenshot({ path: file });
  console.log(file);
  await close();
}
