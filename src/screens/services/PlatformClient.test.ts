import { beforeEach, expect, it, vi } from 'vitest';
import { AppConfig } from '../../core/AppConfig';
import { serverNow } from '../../core/serverTime';
import type { AppInfoService } from '../../platform/AppInfoService';
import { textOf, toScript } from '../../script';
import { PlatformClient } from './PlatformClient';

const server = vi.fn<typeof fetch>();
vi.stubGlobal('fetch', server);

const user = { msisdn: '71000001', name: 'Naledi Ķ' };

function clientOf(url = 'https://platform.example') {
  const uid = { id: 'app', secret: 's', url };
  const config = new AppConfig({ baseUrl: 'https://op.example', apiUrl: '/api', uid });
  const appInfo = { loadAppInfo: async () => ({ packageName: 'bw.yondo' }) } as unknown as AppInfoService;
  return new PlatformClient(config, appInfo, () => user);
}

const answers = (body: unknown, status = 200, headers = {}) =>
  server.mockResolvedValueOnce(
    new Response(typeof body === 'string' ? body : JSON.stringify(body), { status, headers }),
  );

function lastCall() {
  const [address, request] = server.mock.lastCall ?? [];
  return { address, headers: Object.fromEntries(new Headers(request?.headers)), body: request?.body };
}

beforeEach(() => server.mockReset());

it('calls a function for a page, as the customer who is signed in whatever the script says', async () => {
  answers({ status: 'OK', httpCode: 201, data: '{"id": 1234567890123456789}' });
  const options = toScript({ headers: { __userId__: '71000002', 'x-shop': 7 } });
  const answer = await clientOf().call('school.pay', toScript({ amount: 50 }), options, 'FEES');
  expect(textOf(answer.get('body'))).toContain('1234567890123456789');
  expect(answer.get('statusCode')).toBe(201);
  expect(lastCall()).toMatchObject({
    address: 'https://platform.example/api/v1/c/apps/app/exec/school/pay?dna=app%3AFEES',
    headers: { __userid__: '71000001', 'x-shop': '7', __appid__: 'app' },
    body: '{"amount":50}',
  });
});

it('brings the time, by which its receipts are dated', async () => {
  const inAnHour = new Date(Date.now() + 3_600_000);
  answers({ status: 'OK' }, 200, { date: inAnHour.toUTCString() });
  await clientOf().call('school.pay', null, null);
  expect(Math.abs(serverNow() - inAnHour.getTime())).toBeLessThan(2000);
});

it('keeps every digit of a code', async () => {
  answers({ data: '12345678901234567890' });
  expect((await clientOf().call('meter.buy', null, null)).get('body')).toBe('12345678901234567890');
});

it.each([
  ['a refusal', () => answers('', 403), { status: 'FAILED', httpCode: 403 }],
  [
    'a lost connection',
    () => server.mockRejectedValueOnce(new TypeError()),
    { status: 'FAILED', statusCode: 0 },
  ],
  ['an answer that is none', () => answers('<h1>Wi-Fi</h1>'), { status: 'FAILED', statusCode: 0 }],
])('tells the script of %s, once', async (_case, happens, expected) => {
  happens();
  const answer = await clientOf().call('school.pay', null, null);
  expect(Object.fromEntries(answer)).toMatchObject(expected);
  expect(server).toHaveBeenCalledOnce();
});

it.each([
  ['http://platform.example', 'school.find'],
  ['https://platform.example', 'school.%2e%2e'],
])('asks nothing of %s for %s', async (url, name) => {
  const answer = await clientOf(url).call(name, null, null);
  expect(answer.get('status')).toBe('FAILED');
  expect(server).not.toHaveBeenCalled();
});
