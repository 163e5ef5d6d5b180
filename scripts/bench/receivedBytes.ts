import { type AddressInfo, connect, createServer } from 'node:net';
import { setTimeout } from 'node:timers/promises';
import { startSandbox } from '../../sandbox/startSandbox';
import { openApp } from '../../tests/support/openApp';

const LOOK_MS = 5000;

/** What a phone receives at its first visit until somebody has looked at the page for a while: all that is kept and fetched ahead, too. */
export async function receivedBytes(): Promise<number> {
  const sandbox = await startSandbox({ appFolder: process.env.YONDO_BUILD, http2: true });
  const { port } = new URL(sandbox.url);
  let bytes = 0;
  const relay = createServer((phone) => {
    const host = connect(Number(port), 'localhost');
    host.on('data', (data) => {
      bytes += data.length;
    });
    phone.pipe(host).pipe(phone);
    for (const end of [phone, host]) end.on('error', () => phone.destroy());
  }).listen(0);
  const url = `https://localhost:${(relay.address() as AddressInfo).port}`;
  const { close } = await openApp({ sandbox: { ...sandbox, url }, isInstalled: true, isFar: true });
  await setTimeout(LOOK_MS);
  await close();
  relay.close();
  await sandbox.close();
  return bytes;
}
