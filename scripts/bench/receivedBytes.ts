import { setTimeout } from 'node:timers/promises';
import { startSandbox } from '../../sandbox/startSandbox';
import { openApp } from '../../tests/support/openApp';
import { farLine } from './farLine';

const LOOK_MS = 5000;

/** What a phone receives at its first visit until somebody has looked at the page for a while: all that is kept and fetched ahead, too. */
export async function receivedBytes(): Promise<number> {
  const sandbox = await startSandbox({ appFolder: process.env.YONDO_BUILD, http2: true });
  const line = farLine(sandbox.url);
  const { close } = await openApp({ sandbox: { ...sandbox, url: line.url }, isInstalled: true, isFar: true });
  await setTimeout(LOOK_MS);
  await close();
  line.close();
  await sandbox.close();
  return line.traffic.down;
}
