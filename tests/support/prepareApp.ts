import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build } from 'vite';
import { findChromium } from './findChromium';

/**
 * Builds the app and finds a browser, once a run; returns what cleans up. `openApp` takes both from the environment,
 * since each test file runs in a process of its own. With `YONDO_BUILD` set, that folder is used as it is.
 */
export async function prepareApp(): Promise<() => void> {
  process.env.CHROMIUM_PATH = await findChromium();
  if (process.env.YONDO_BUILD) return () => {};
  const folder = mkdtempSync(join(tmpdir(), 'yondo-'));
  // The test runner sets it to "test", and customers don't get such a build.
  process.env.NODE_ENV = 'production';
  await build({ logLevel: 'warn', build: { outDir: folder, emptyOutDir: true, manifest: true } });
  process.env.YONDO_BUILD = folder;
  return () => rmSync(folder, { recursive: true, force: true });
}

export default prepareApp;
