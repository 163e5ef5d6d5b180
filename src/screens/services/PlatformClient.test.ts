import { beforeEach, expect, it, vi } from 'vitest';
import { AppConfig } from '../../core/AppConfig';
import { container } from '../../core/Container';
import { accessToken, isSignedIn, platformToken } from '../../core/customer';
import { SettingsStore } from '../../core/SettingsStore';
import type { StoreData } from '../../core/StoreData';
import { serverNow } from '../../core/serverTime';
import type { AppInfoService } from '../../platform/AppInfoService';
import { scriptText, toScript } from '../../script';
import { signedInStore } from '../../testing/signedInStore';
import { PlatformClient } from './PlatformClient';

const server = vi.fn<typeof fetch>();
vi.stubGlobal('fetch', server);

let storeData: StoreData;
const receiveToken = (token: string) =>
  storeData.keepForCustomer({ ...isSignedIn.as(true), ...accessToken.as(token), ...platformToken.as(token) });
const user = { msisdn: '71000001', name: 'Naledi Ķ' };

function clientOf(url = 'https://platform.example') {
  const uid = { id: 'app', secret: 's', url };
  const config = new AppConfig({ baseUrl: 'https://op.example', apiUrl: '/api', uid });
  const appInfo = { loadAppInfo: async () => ({ packageName: 'bw.yondo' }) } as unknown as AppInfoService;
  return new PlatformClient(config, appInfo, () => user, storeData);
}

const answers = (body: unknown, status = 200, headers = {}) =>
  server.mockResolvedValueOnce(
    new Response(typeof body === 'string' ? body : JSON.stringify(body), { status, headers }),
  );

function lastCall() {
  const [address, request] = server.mock.lastCall ?? [];
  return { address, headers: Object.fromEntries(new Headers(request?.headers)), body: request?.body };
}

beforeEach(async () => {
  server.mockReset();
  storeData = await signedInStore();
  await receiveToken('T1');
});

it('calls a function for a page, as the customer who is signed in whatever the script says', async () => {
  answers({ status: 'OK', httpCode: 201, data: '{"id": 1234567890123456789}' });
  const headers = {
    __userId__: '71000002',
    __WURU_access_token__: 'T2',
    'X-Shop': 7,
    'Idempotency-Key': 'A',
  };
  const options = toScript({ headers });
  const answer = await clientOf().call('school.pay', toScript({ amount: 50 }), options, 'FEES');
  expect(scriptText(answer.get('body'))).toContain('1234567890123456789');
  expect(answer.get('statusCode')).toBe(201);
  expect(lastCall()).toMatchObject({
    address: 'https://platform.example/api/v1/c/apps/app/exec/school/pay?dna=app%3AFEES',
    headers: {
      __userid__: '71000001',
      __wuru_access_token__: 'T1',
      'x-shop': '7',
      __appid__: 'app',
      'idempotency-key': 'A',
    },
    body: '{"amount":50}',
  });
});

const tokenRefusal = { status: 'FAILED', httpCode: 401, data: { code: 'TOKEN_EXPIRED' } };

it('goes again with a newer token, as the same call', async () => {
  server.mockImplementationOnce(async () => {
    await receiveToken('T2');
    return Response.json(tokenRefusal);
  });
  answers({ status: 'OK' });
  expect((await clientOf().call('school.pay', null, null)).get('status')).toBe('OK');
  const sent = server.mock.calls.map(([, request]) => new Headers(request?.headers));
  expect(sent.map((headers) => headers.get('__wuru_access_token__'))).toEqual(['T1', 'T2']);
  expect(new Set(sent.map((headers) => headers.get('idempotency-key'))).size).toBe(1);
});

it('knows a refused token for a no', async () => {
  answers(tokenRefusal);
  const refused = await clientOf().call('school.pay', null, null);
  expect([refused.get('httpCode'), refused.get('statusCode')]).toEqual([200, 401]);
});

it.each([tokenRefusal, { status: 'OK' }])(
  'tells nobody of %j once the customer has signed out',
  async (said) => {
    server.mockImplementationOnce(async () => {
      await storeData.clearSession();
      return Response.json(said);
    });
    const open = await clientOf().call('school.pay', null, null);
    expect([open.get('httpCode'), open.get('statusCode')]).toEqual([undefined, 0]);
  },
);

it('brings the time, by which its receipts are dated', async () => {
  const inAnHour = new Date(Date.now() + 3_600_000);
  answers({ status: 'OK' }, 200, { date: inAnHour.toUTCString() });
  await clientOf().call('school.pay', null, null);
  expect(Math.abs(serverNow() - inAnHour.getTime())).toBeLessThan(2000);
});

it.each([{ name: 'Thabo \u202e' }, JSON.stringify({ name: 'Thabo \u202e' }).replace('\u202e', '\\u202e')])(
  'lets no name turn round what a page shows behind it: %j',
  async (data) => {
    answers({ data });
    const person = (await clientOf().call('school.find', null, null)).get('body');
    expect(person).toEqual(new Map([['name', 'Thabo ']]));
  },
);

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

const LATE = { fr: 'Trop tard.', en: 'Too late.' };

it.each([
  [{ status: 'OK' }, 'sent', null],
  [{ status: 'FAILED', httpCode: 409, message: LATE }, 'refused', 'Trop tard.'],
  [{ status: 'FAILED', httpCode: 504, message: 'Timeout' }, 'unknown', null],
  [undefined, 'unknown', null],
])(
  'of %j a script learns the outcome, and the reason in words for its customer',
  async (said, outcome, reason) => {
    container.bind(SettingsStore, () => ({ currentLanguage: 'fr' }) as SettingsStore);
    answers(said ?? '', said ? 200 : 502);
    const answer = await clientOf().call('clinic.cancel', null, null);
    expect(Object.fromEntries(answer)).toMatchObject({ outcome, reason });
    if (reason) expect(answer.get('message')).toBe(reason);
  },
);

it.each([
  ['http://platform.example', 'school.find'],
  ['https://platform.example', 'school.%2e%2e'],
])('asks nothing of %s for %s', async (url, name) => {
  const answer = await clientOf(url).call(name, null, null);
  expect(answer.get('status')).toBe('FAILED');
  expect(server).not.toHaveBeenCalled();
});
