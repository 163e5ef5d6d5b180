import { once } from 'node:events';
import { cpSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import {
  createServer as createGateway,
  type IncomingMessage,
  type OutgoingHttpHeaders,
  type RequestListener,
} from 'node:http';
import { request } from 'node:https';
import type { Socket } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { ALPHABET } from '../sandbox/operator/appSettings';
import { startSandbox } from '../sandbox/startSandbox';
import { DEMO_PIN } from '../sandbox/world/customers';
import { sees, tap, typePin } from './support/fingers';
import { freePort } from './support/freePort';
import { hasNginx, startNginx } from './support/startNginx';
import { takePhone } from './support/takePhone';

const NALEDI = '71000001';

/** As the guide tells operators: their settings, their web server, and the sandbox as the gateway. */
async function followGuide() {
  const [port, plainPort, gatewayPort] = await freePorts();
  const address = `https://localhost:${port}`;
  const site = mkdtempSync(join(tmpdir(), 'yondo-site-'));
  cpSync(process.env.YONDO_BUILD as string, site, { recursive: true });
  const settings = join(site, 'configs/release/prod/app.json');
  const example = readFileSync('docs/app.json', 'utf8').replaceAll('https://yondo.corvane.example', address);
  const { uid, ...others } = JSON.parse(example);
  const alphabet = [...ALPHABET].reverse().join('');
  writeFileSync(settings, JSON.stringify({ ...others, alphabet, uid: { ...uid, id: 'yondo' } }));

  const sandbox = await startSandbox({ port: gatewayPort, appFolder: site, address, settings });
  const nginx = await startNginx({ port, plainPort, gateway: `127.0.0.1:${gatewayPort}`, site });
  onTestFinished(async () => {
    nginx.close();
    await sandbox.close();
    rmSync(site, { recursive: true });
  });
  return { sandbox, nginx, plainPort };
}

const freePorts = () => Promise.all([freePort(), freePort(), freePort()]);

const isInstalled = hasNginx();
if (!isInstalled) console.info('nginx is not installed here, so nobody tries docs/nginx.conf.');

test.skipIf(!isInstalled)('customers sign in, pay, send films and chat behind docs/nginx.conf', async () => {
  const { sandbox, nginx, plainPort } = await followGuide();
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
  expect(monitor.headers()).toMatchObject({
    'cross-origin-opener-policy': 'same-origin',
    'content-security-policy': expect.stringContaining("script-src 'self'"),
    'strict-transport-security': expect.any(String),
  });
  expect(code.headers()).toMatchObject({
    'content-encoding': 'gzip',
    'cache-control': expect.stringContaining('immutable'),
  });
  const unsafe = await fetch(`http://localhost:${plainPort}/log?token=SECRET`, { redirect: 'manual' });
  expect(unsafe.headers.get('location')).toBe('https://localhost/log?token=SECRET');
  expect(nginx.log()).toContain('POST /api/');
  expect(nginx.log()).not.toMatch(/token=|pin=/);
});

/** A gateway that tells what reaches it, behind the same nginx. */
async function startGateway(answer: RequestListener) {
  const folder = mkdtempSync(join(tmpdir(), 'yondo-gateway-'));
  const gateway = createGateway(answer).listen(join(folder, 'socket'));
  const [port, plainPort] = await freePorts();
  const nginx = await startNginx({
    port,
    plainPort,
    gateway: `unix:${join(folder, 'socket')}`,
    site: folder,
  });
  onTestFinished(() => {
    nginx.close();
    gateway.close();
  });
  const send = (path: string, headers: OutgoingHttpHeaders = {}) =>
    request({ port, path, method: 'POST', headers, rejectUnauthorized: false }).end();
  const ask = async (path: string, headers?: OutgoingHttpHeaders) => {
    const [response] = (await once(send(path, headers), 'response')) as [IncomingMessage];
    await once(response.resume(), 'end');
    return response;
  };
  return { nginx, gateway, send, ask };
}

test.skipIf(!isInstalled)(
  'a payment has its own way to the gateway, and goes on without its phone; nothing else does',
  async () => {
    const ways = new Set<Socket>();
    const end = vi.fn();
    const { send, ask } = await startGateway((asked, answer) => {
      ways.add(asked.socket);
      if (!asked.url?.startsWith('/api/slow')) return answer.end('{}');
      answer.on('close', () => end(asked.url, { isDone: answer.writableFinished }));
      phone.destroy();
      // By then nginx knows that the phone has gone.
      return setTimeout(() => answer.end('{}'), 300);
    });
    await ask('/api/balance');
    await ask('/api/history');
    expect(ways.size).toBe(1);
    let phone = send('/api/slow/payment', { 'idempotency-key': '1' }).on('error', () => {});
    await vi.waitFor(() => expect(end).toHaveBeenLastCalledWith('/api/slow/payment', { isDone: true }));
    expect(ways.size).toBe(2);
    phone = send('/api/slow/film').on('error', () => {});
    await vi.waitFor(() => expect(end).toHaveBeenLastCalledWith('/api/slow/film', { isDone: false }));
  },
);

/** With "_" for "-" as well, as gateways read them that know no difference. */
const CLAIMS = ['Host', 'Forwarded', 'X-Forwarded-Host', 'X-Forwarded-For', 'X-Real-IP'].flatMap((name) => [
  name,
  name.replace('-', '_'),
  name.replace(/-(?=\w+$)/, '_'),
  name.replaceAll('-', '_'),
]);

test.skipIf(!isInstalled)(
  'no caller lies to the gateway or gets past nginx, its pages stay out of the app, no log has secrets',
  async () => {
    const heard = vi.fn();
    const { nginx, gateway, ask } = await startGateway((asked, answer) => {
      heard(asked.headers);
      answer.setHeader('content-type', new URL(asked.url!, 'http://gateway').searchParams.get('type')!).end();
    });
    const lies = Object.fromEntries(CLAIMS.map((name) => [name, 'false.example']));
    const wayPast = { connection: 'Upgrade', upgrade: 'h2c' };
    const policies: Record<string, unknown> = {};
    for (const type of ['text/html', 'Text/HTML', 'text/xsl', 'image/SVG+xml', 'application/pdf']) {
      const { headers } = await ask(`/v1/file?type=${type.replace('+', '%2B')}`, { ...lies, ...wayPast });
      policies[type] = headers['content-security-policy']?.slice(0, 21);
    }
    expect(policies).toEqual({
      'text/html': 'sandbox allow-scripts',
      'Text/HTML': 'sandbox allow-scripts',
      'text/xsl': 'sandbox allow-scripts',
      'image/SVG+xml': 'sandbox',
      'application/pdf': undefined,
    });
    await ask('/api/pay?type=text/plain', { ...lies, ...wayPast, 'idempotency-key': '1' });
    for (const [headers] of heard.mock.calls) {
      expect(headers).toMatchObject({ 'x-forwarded-for': '127.0.0.1', 'x-real-ip': '127.0.0.1' });
      expect(JSON.stringify(headers)).not.toMatch(/false|upgrade/);
    }

    heard.mockClear();
    for (const wayOut of ['..;', '%2E.;v=1', '..%3b', ';/..', '.;/..', '..\\', '../admin//../api']) {
      expect([wayOut, (await ask(`/api/${wayOut}/admin`)).statusCode]).toEqual([wayOut, 400]);
    }
    expect(heard).not.toHaveBeenCalled();
    await ask('/api/pay;v=1?type=text/plain&next=/..;/');
    expect(heard).toHaveBeenCalledOnce();

    gateway.close();
    gateway.closeAllConnections();
    expect((await ask('/api/pay?pin=SECRET')).statusCode).toBe(502);
    await vi.waitFor(() => expect(nginx.log()).toContain('POST /api/pay"'));
    expect(nginx.log()).not.toContain('SECRET');
  },
);
