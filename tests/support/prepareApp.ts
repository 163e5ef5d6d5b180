import { execFile } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { findChromium } from './findChromium';
import { openApp } from './openApp';
import { rememberPhone } from './phoneMemory';

/** For a run of tests: the next release, which one file needs, is built beside the app. */
export default async function prepareTests(): Promise<() => void> {
  // Whatever anybody puts aside goes there, and nothing is left behind.
  const folder = mkdtempSync(join(tmpdir(), 'yondo-run-'));
  process.env.TMPDIR = folder;
  process.env.CHROMIUM_PATH = await findChromium();
  // Together they take little longer than one. Later on, phones fill the processors.
  await Promise.all([prepareApp(), process.env.YONDO_BUILD || nextRelease()]);
  await signInOnce(join(folder, 'phone.json'));
  return () => rmSync(folder, { recursive: true, force: true });
}

async function signInOnce(file: string): Promise<void> {
  const { page, sandbox, close } = await openApp({ as: '71000001' });
  await rememberPhone(page, sandbox, file);
  await close();
}

/**
 * Finds a browser and builds the app; returns what cleans up. `openApp` takes both from the environment, since tests
 * run in processes of their own. With `YONDO_BUILD` set, that folder is used as it is.
 */
export async function prepareApp(): Promise<() => void> {
  process.env.CHROMIUM_PATH = await findChromium();
  if (process.env.YONDO_BUILD) return () => {};
  const folder = await buildApp();
  process.env.YONDO_BUILD = folder;
  return () => rmSync(folder, { recursive: true, force: true });
}

/** Built once. */
export async function nextRelease(): Promise<string> {
  process.env.YONDO_NEXT_BUILD ??= await buildApp('999999999');
  return process.env.YONDO_NEXT_BUILD;
}

/** As for customers, into a folder of its own. The number tells a later build from an earlier one. */
async function buildApp(number = ''): Promise<string> {
  const folder = mkdtempSync(join(tmpdir(), 'yondo-'));
  // Another run may be building at the same time.
  const options = ['--bypass-lock', '--outDir', folder, '--emptyOutDir', '--manifest', '--logLevel', 'warn'];
  // The test runner sets NODE_ENV to "test", and customers don't get such a build.
  const env = { ...process.env, NODE_ENV: 'production', BUILD_NUMBER: number };
  await promisify(execFile)('npx', ['vite', 'build', ...options], { env });
  return folder;
}
