import { execFile } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { findChromium } from './findChromium';

/**
 * Builds the app and finds a browser, once a run; returns what cleans up. `openApp` takes both from the environment,
 * since each test file runs in a process of its own. With `YONDO_BUILD` set, that folder is used as it is.
 */
export async function prepareApp(): Promise<() => void> {
  process.env.CHROMIUM_PATH = await findChromium();
  if (process.env.YONDO_BUILD) return () => {};
  const folder = await buildApp();
  process.env.YONDO_BUILD = folder;
  return () => rmSync(folder, { recursive: true, force: true });
}

/** As for customers, into a folder of its own. The number tells a later build from an earlier one. */
export async function buildApp(number = ''): Promise<string> {
  const folder = mkdtempSync(join(tmpdir(), 'yondo-'));
  const options = ['--outDir', folder, '--emptyOutDir', '--manifest', '--logLevel', 'warn'];
  // The test runner sets NODE_ENV to "test", and customers don't get such a build.
  const env = { ...process.env, NODE_ENV: 'production', BUILD_NUMBER: number };
  await promisify(execFile)('npx', ['vite', 'build', ...options], { env });
  return folder;
}

export default prepareApp;
