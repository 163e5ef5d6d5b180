import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Browser, BrowserContextOptions, Page } from 'playwright-core';
import { build } from 'vite';
import { afterAll, beforeAll } from 'vitest';
import { launchBrowser } from '../support/launchBrowser';
import { openGallery } from './openGallery';

/** Builds the gallery for the tests of one file, and gives what opens one of its pages on a phone. */
export function useGallery(): (path?: string, options?: BrowserContextOptions) => Promise<Page> {
  const folder = mkdtempSync(join(tmpdir(), 'yondo-gallery-'));
  let browser: Browser;

  beforeAll(async () => {
    await build({ configFile: 'tests/gallery/vite.config.ts', logLevel: 'error', build: { outDir: folder } });
    browser = await launchBrowser();
  }, 60_000);

  afterAll(async () => {
    await browser?.close();
    rmSync(folder, { recursive: true, force: true });
  });

  return (path, options) => openGallery(browser, folder, path, options);
}
