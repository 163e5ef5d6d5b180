import { expect, onTestFinished, test } from 'vitest';
import { startSandbox } from '../sandbox/startSandbox';
import { DEMO_PIN } from '../sandbox/world/customers';
import { hasSafari, openSafari, seesIn, tapIn } from './support/openSafari';

const NALEDI = '71000001';

const isInstalled = hasSafari();
if (!isInstalled) console.info('WebKit is not installed here, so nobody tries the app in Safari’s engine.');

test.skipIf(!isInstalled)('customers sign in and send money in Safari’s engine', async () => {
  const sandbox = await startSandbox({ appFolder: process.env.YONDO_BUILD });
  onTestFinished(() => sandbox.close());
  const safari = await openSafari();
  const open = (path: string) => safari.get(new URL(path, sandbox.url).href);

  await open(sandbox.world.codes.loginLink(NALEDI));
  await seesIn(safari, 'Bonjour Naledi');
  await open('/zmy/transfert/from-wallet/?to=%2B26771000002&amount=100');
  await seesIn(safari, 'Thabo Moeti');
  await tapIn(safari, 'Continuer');
  await seesIn(safari, '101 P');
  await tapIn(safari, 'Continuer');
  for (const digit of DEMO_PIN) await tapIn(safari, digit);
  await tapIn(safari, 'OK');
  await seesIn(safari, 'Argent envoyé');
  expect(sandbox.world.ledger.history(NALEDI)[0]).toMatchObject({ amount: 100 });
});
