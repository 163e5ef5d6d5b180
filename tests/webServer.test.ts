import { cpSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { type AddressInfo, createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { ALPHABET } from '../sandbox/operator/appSettings';
import { startSandbox } from '../sandbox/startSandbox';
import { DEMO_PIN } from '../sandbox/world/customers';
import { sees, tap, typePin } from './support/fingers';
import { hasNginx, startNginx } from './support/startNginx';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';

/** As the guide tells operators: their settings, their web server, and the sandbox as the gateway. */
async function followGuide() {
  const [port, gatewayPort] = await Promise.all([freePort(), freePort()]);
  const address = `https://localhost:${port}`;
  const site = mkdtempSync(join(tmpdir(), 'yondo-site-'));
  cpSync(process.env.YONDO_BUILD as string, site, { recursive: true });
  const settings = join(site, 'configs/release/prod/app.json');
  const example = readFileSync('docs/app.json', 'utf8').replaceAll('https://yondo.corvane.example', address);
  const { uid, ...others } = JSON.parse(example);
  const alphabet = [...ALPHABET].reverse().join('');
  writeFileSync(settings, JSON.stringify({ ...others, alphabet, uid: { ...uid, id: 'yondo' } }));

  const sandbox = await startSandbox({ port: gatewayPort, appFolder: site, address, settings });
  const nginx = await startNginx({ port, gatewayPort, site });
  onTestFinished(async () => {
    nginx.close();
    await sandbox.close();
    rmSync(site, { recursive: true });
  });
  return { sandbox, nginx };
}

function freePort(): Promise<number> {
  return new Promise((resolve) => {
    const server = createServer().listen(0, () => {
      const { port } = server.address() as AddressInfo;
      server.close(() => resolve(port));
    });
  });
}

const isInstalled = hasNginx();
if (!isInstalled) console.info('nginx is not installed here, so nobody tries docs/nginx.conf.');

test.skipIf(!isInstalled)('customers sign in, pay, send films and chat behind docs/nginx.conf', async () => {
  const { sandbox, nginx } = await followGuide();
  const { page } = await takePhone({
    as: NALEDI,
    sandbox,
    path: '/zmy/transfert/from-wallet/?to=71000002&amount=100',
    isFar: true,
  });
  await sees(page, 'Thabo Moeti');
  await tap(page, 'Continuer');
  await page.getByRole('dialog').getByRole('button', { name: 'Continuer' }).tap();
  await typePin(page, '1111');
  await sees(page, /^Code secret incorrect/);
  await typePin(page, DEMO_PIN);
  await sees(page, 'Argent envoyé');

  await page.goto('/mini-services/yondo/REPORT');
  const asked = page.waitForEvent('filechooser');
  await tap(page, 'Choisir un fichier');
  await tap(page, 'Galerie');
  await (await asked).setFiles('sandbox/films/savanna.webm');
  await sees(page, 'Vidéo envoyée');

  await page.goto('/help/dimelo');
  await sees(page, 'Bienvenue au service client');
  await page.locator('textarea').fill('Bonjour');
  await tap(page, 'Envoyer');
  await sees(page, 'ici Boitumelo');

  const ask = page.context().request;
  const [monitor, missing, code, film] = await Promise.all([
    ask.get('/'),
    ask.get('/assets/app-12345678.js'),
    ask.get((await page.locator('script[type=module]').getAttribute('src'))!),
    ask.post('/api/uploads', { data: Buffer.alloc(20_000_000) }),
  ]);
  expect([monitor, missing, code, film].map((answer) => answer.status())).toEqual([200, 404, 200, 403]);
  expect(monitor.headers()).toMatchObject({ 'cross-origin-opener-policy': 'same-origin' });
  expect(code.headers()).toMatchObject({
    'content-encoding': 'gzip',
    'cache-control': expect.stringContaining('immutable'),
  });
  expect(nginx.log()).toContain('POST /api/');
  expect(nginx.log()).not.toMatch(/token=|pin=/);
});
