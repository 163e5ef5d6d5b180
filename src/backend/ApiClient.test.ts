import type { AddressInfo } from 'node:net';
import { serve } from '@hono/node-server';
import { type Context, Hono } from 'hono';
import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { unscramble } from '../../sandbox/calls/unscramble';
import { ALPHABET } from '../../sandbox/operator/appSettings';
import { AppConfig } from '../core/AppConfig';
import { StoreData } from '../core/StoreData';
import { pause } from '../core/values/pause';
import type { AppInfoService } from '../platform/AppInfoService';
import { MemoryJsonStore } from '../platform/JsonStore';
import { fakeVault } from '../testing/fakeVault';
import { TEST_PHONE } from '../testing/testPhone';
import { ApiClient } from './ApiClient';
import type { ApiError } from './ApiError';
import type { BackendEvents } from './BackendEvents';
import { Loaded } from './Loaded';
import { type Scramble, sendOnce } from './sendOnce';

type Answer = (c: Context) => Response | Promise<Response>;

/** What the next calls are answered, at the back end and at a host that is none of ours. */
let answer: Answer;
let server: ReturnType<typeof serve>;
let stranger: ReturnType<typeof serve>;

const addressOf = (host: typeof server) => `http://localhost:${(host.address() as AddressInfo).port}`;

beforeAll(async () => {
  const everything = new Hono().all('*', (c) => answer(c));
  server = serve({ fetch: everything.fetch, port: 0 });
  stranger = serve({ fetch: everything.fetch, port: 0 });
  await Promise.all([server, stranger].map((host) => new Promise((done) => host.once('listening', done))));
});

afterAll(() => {
  for (const host of [server, stranger]) host.close();
});

function makeClient(events: Partial<BackendEvents> = {}, device = new MemoryJsonStore()) {
  const storeData = new StoreData(device, fakeVault);
  const appInfo = { loadAppInfo: async () => TEST_PHONE } as unknown as AppInfoService;
  const config = new AppConfig({
    baseUrl: addressOf(server),
    apiUrl: '/api',
    apiKey: 'key',
    alphabet: ALPHABET,
  });
  const spies = {
    userBlocked: vi.fn(async () => {}),
    pinRefused: vi.fn(async () => {}),
    ownPinWanted: vi.fn(async () => {}),
    sessionRefused: vi.fn(async () => {}),
    sessionExpired: vi.fn(async () => {}),
    appOutdated: vi.fn(async () => {}),
    pingRefused: vi.fn(async () => {}),
    ...events,
  };
  const api = new ApiClient(config, storeData, appInfo, spies);
  const signIn = (accessToken: string) =>
    storeData.keepForCustomer({ accessToken, logged: true, msisdn: '71000001' });
  return { api, storeData, signIn, events: spies };
}

const refuse =
  (status: number, body: object): Answer =>
  (c) =>
    c.json(body, status as 500);

beforeEach(() => {
  answer = (c) => c.json('ok');
});

it.each([
  ['ping', {}, '/api/ping'],
  ['///ping', { none: null, unset: undefined }, '/api/ping'],
  ['', {}, '/api/'],
  ['/a', { first: 1, text: 'x&y=#1 é' }, '/api/a?first=1&text=x%26y%3D%231%20%C3%A9'],
  ['/a?b=1', { c: true }, '/api/a?b=1&c=true'],
])('asks %j with %j at %s', async (path, query, expected) => {
  answer = (c) => c.json(c.req.url.replace(addressOf(server), ''));

  expect(await makeClient().api.getJson(path, { query })).toBe(expected);
});

it('sends bodies as JSON and gives a file that comes as Base64', async () => {
  answer = async (c) => c.json({ method: c.req.method, body: await c.req.text() });
  const { api } = makeClient();

  expect(await api.postJson('/a', { amount: 5 })).toEqual({ method: 'POST', body: '{"amount":5}' });
  expect(await api.putJson('/a', [1])).toEqual({ method: 'PUT', body: '[1]' });
  expect(await api.deleteJson('/a')).toEqual({ method: 'DELETE', body: '' });

  answer = (c) => c.text(btoa('%PDF'));
  expect(new TextDecoder().decode(await api.postForBytes('/invoice', {}))).toBe('%PDF');
});

it.each<[string, Answer, unknown]>([
  ['null', (c) => c.json(null), null],
  ['no JSON', (c) => c.text('Success'), 'Success'],
  [
    'Western letters in the old way',
    (c) => c.body(new Uint8Array([0x22, 0xe9, 0x22]), 200, { 'content-type': 'application/json' }),
    'é',
  ],
])('takes a yes with %s', async (_, given, expected) => {
  answer = given;

  expect(await makeClient().api.getJson('/a')).toBe(expected);
});

it.each<[string, Answer, Partial<ApiError>]>([
  [
    'a text',
    refuse(400, { message: 'CODE:X;MESSAGE:No' }),
    { message: 'CODE:X;MESSAGE:No', status: 400, code: 'X', isOpen: false },
  ],
  [
    'a success in the status only',
    (c) => c.json({ status: 400, message: 'CODE:X;MESSAGE:No' }),
    { message: 'CODE:X;MESSAGE:No', status: 400, code: 'X', isOpen: false },
  ],
  [
    'a lost connection packed into a success',
    (c) => c.json({ status: 500, message: 'Read timed out' }),
    { message: 'ERROR_WITH_EMOJI', status: 500, isOpen: true },
  ],
  [
    'a success that names what is missing',
    (c) => c.json({ status: 404, message: 'No such shop' }),
    { message: 'No such shop', status: 404, isOpen: false },
  ],
  ['a bare text', (c) => c.text('CODE:X;MESSAGE:No'), { message: 'CODE:X;MESSAGE:No', code: 'X' }],
  ['a status of its own', refuse(500, { message: 'No', status: '1207' }), { message: 'No', status: 1207 }],
  ['status 201', refuse(201, { message: 'Made' }), { message: 'Made', status: 201 }],
  ['no text', refuse(500, {}), { message: 'ERROR_WITH_EMOJI', status: 500 }],
  [
    'no JSON',
    (c) => c.html('<h1>Bad gateway</h1>', 502),
    { message: 'ERROR_WITH_EMOJI', status: 502, isOpen: true },
  ],
  [
    'a file that is too large',
    (c) => c.html('<h1>413</h1>', 413),
    { message: 'ERROR_TOO_LARGE', status: 413 },
  ],
  [
    'a gateway’s words',
    refuse(504, { message: 'The upstream server is timing out' }),
    { message: 'ERROR_WITH_EMOJI', status: 504, isOpen: true },
  ],
  [
    'a code and status 500',
    refuse(500, { message: 'CODE:X' }),
    { message: 'CODE:X', code: 'X', isOpen: false },
  ],
  [
    'a word for a status',
    refuse(405, { message: 'Nope', status: 'METHOD_NOT_ALLOWED' }),
    { message: 'ERROR_WITH_EMOJI', status: 500 },
  ],
  [
    'no access',
    refuse(403, { message: 'Not yours' }),
    { message: 'CODE:ACCESS_DENIED;MESSAGE:Not yours', status: 403, code: 'ACCESS_DENIED' },
  ],
  [
    'a closed connection',
    (c) => {
      c.env.incoming.socket.destroy();
      return c.body(null);
    },
    { message: 'ERROR_WHILE_OPERATION', status: 0 },
  ],
  [
    'the sign-in page of a public network',
    (c) => c.html('<!doctype html><h1>Wi-Fi</h1>'),
    { message: 'ERROR_WHILE_OPERATION', status: 0, isOpen: true },
  ],
  ['silence', () => new Promise(() => {}), { message: 'ERROR_WHILE_OPERATION', status: 0, isOpen: true }],
])('explains a no with %s', async (name, given, expected) => {
  answer = given;
  const timeoutMs = name === 'silence' ? 100 : 10_000;

  await expect(makeClient().api.getJson('/a', { timeoutMs })).rejects.toMatchObject(expected);
});

it('leaves the status in an answer to whoever reads it, and takes no state of a record for one', async () => {
  const { api } = makeClient();
  answer = (c) => c.json({ status: 401 });
  expect(await api.postJson('/ping', {}, { readsStatus: true })).toEqual({ status: 401 });
  answer = (c) => c.json({ status: '500' });
  expect(await api.getJson('/a')).toEqual({ status: '500' });
});

it('tells a recorder how each call went, and no secret', async () => {
  const { api } = makeClient({ userBlocked: () => new Promise(() => {}) });
  const ends: unknown[] = [];
  const recordRequest = vi.fn(() => (end: unknown) => ends.push(end));
  answer = async (c) => {
    // Somebody who starts to listen now hears nothing of the call that is under way.
    api.recorder = { recordRequest };
    return c.json('ok');
  };
  await api.getJson('/early');
  await api.postJson('/a', { pin: 'secret' }, { query: { token: 'secret' } });
  answer = refuse(400, { message: 'No' });
  await api.getJson('/b').catch(() => {});
  answer = refuse(403, { message: 'CODE:USER_BLOCKED' });
  // The customer has not closed the sheet yet.
  void api.getJson('/c');
  await expect.poll(() => ends).toHaveLength(3);

  const url = `${addressOf(server)}/api`;
  expect(recordRequest.mock.calls).toEqual([
    ['POST', `${url}/a`],
    ['GET', `${url}/b`],
    ['GET', `${url}/c`],
  ]);
  expect(ends).toEqual([
    { state: 'SUCCESS', status: 200 },
    { state: 'FAILED', status: 400, message: 'No' },
    { state: 'FAILED', status: 403, message: 'CODE:USER_BLOCKED' },
  ]);
});

describe('the session', () => {
  it('takes renewed tokens from an answer and sends them from then on', async () => {
    const { api, storeData, signIn } = makeClient();
    await signIn('old');
    answer = (c) =>
      c.json('ok', 200, { __set_wuru_token__: 'new', __wuru_access_refresh_token__: 'refresh' });
    await api.getJson('/a');
    expect(storeData.data).toMatchObject({ accessToken: 'new', __wuru_access_token__: 'new' });

    answer = (c) => c.json([c.req.header('authorization'), c.req.header('__wuru_access_refresh_token__')]);
    expect(await api.getJson('/a')).toEqual(['Bearer new', 'refresh']);
    // They weigh more than most answers.
    expect(await api.getJson('/configs', { forEverybody: true })).toEqual([null, null]);
  });

  it('goes on when a call is refused that has shown no token', async () => {
    const { api, signIn, events } = makeClient();
    await signIn('good');
    answer = refuse(401, { message: 'CODE:TOKEN_EXPIRED;MESSAGE:Over' });
    await expect(api.getJson('/configs', { forEverybody: true })).rejects.toMatchObject({ status: 401 });
    await api.downloadBytes(`${addressOf(stranger)}/file`);
    expect(events.sessionRefused).not.toHaveBeenCalled();
    await expect(api.getJson('/balance')).rejects.toMatchObject({ status: 401 });
    expect(events.sessionRefused).toHaveBeenCalledOnce();
  });

  it('takes no token, and shows the next customer nothing, when an answer comes after the sign-out', async () => {
    const { api, storeData, signIn, events } = makeClient();
    answer = async (c) => {
      await storeData.clearSession();
      await signIn('next');
      return c.json('ok', 200, { __set_wuru_token__: 'old' });
    };
    await signIn('old');
    await expect(api.getJson('/balance')).rejects.toMatchObject({ code: 'TOKEN_EXPIRED' });
    expect(await api.getJson('/configs', { forEverybody: true })).toBe('ok');
    expect(await api.postJson('/pay', {}, { onlyOnce: true })).toBe('ok');

    expect(storeData.data.accessToken).toBe('next');
    expect(events.sessionRefused).not.toHaveBeenCalled();
  });

  it('drops answers for a line that was left, and takes the tokens that come with them', async () => {
    const { api, storeData, signIn, events } = makeClient();
    answer = async (c) => {
      await storeData.changeLine('71000004');
      return c.json('ok', 200, { __set_wuru_token__: 'new' });
    };
    await signIn('old');
    await expect(api.getJson('/balance')).rejects.toMatchObject({ code: 'TOKEN_EXPIRED' });
    expect(storeData.data).toMatchObject({ msisdn: '71000004', accessToken: 'new' });
    expect(events.sessionRefused).not.toHaveBeenCalled();
  });

  it('goes on with the token that another answer has brought meanwhile', async () => {
    const { api, storeData, signIn, events } = makeClient();
    await signIn('old');
    answer = async (c) => {
      if (c.req.header('authorization') === 'Bearer new') return c.json('ok');
      await storeData.keepForCustomer({ accessToken: 'new' });
      return refuse(401, { message: 'CODE:TOKEN_EXPIRED;MESSAGE:Over' })(c);
    };
    expect(await api.getJson('/a')).toBe('ok');
    expect(events.sessionRefused).not.toHaveBeenCalled();
  });

  it('goes on with the token that has come to another tab, and ends where there is none', async () => {
    const device = new MemoryJsonStore();
    const [one, other] = [makeClient({}, device), makeClient({}, device)];
    await one.signIn('old');
    await one.storeData.keepSession();
    await other.storeData.keepForCustomer({ accessToken: 'new' });
    answer = (c) =>
      c.req.header('authorization') === 'Bearer new'
        ? c.json('ok')
        : c.json({ message: 'CODE:TOKEN_EXPIRED;MESSAGE:Over' }, 401);
    expect(await one.api.getJson('/a')).toBe('ok');
    expect(one.events.sessionRefused).not.toHaveBeenCalled();

    await other.storeData.keepForCustomer({ accessToken: 'refused, too' });
    answer = refuse(401, { message: 'CODE:TOKEN_EXPIRED;MESSAGE:Over' });
    await expect(one.api.getJson('/a')).rejects.toMatchObject({ code: 'TOKEN_EXPIRED' });
    expect(one.events.sessionRefused).toHaveBeenCalledOnce();
  });

  it('is neither told to another host nor changed by it', async () => {
    const { api, storeData, signIn } = makeClient();
    await signIn('secret');
    let told = '';
    answer = (c) => {
      told = JSON.stringify(c.req.header());
      return c.body('file', 200, { 'content-type': 'text/plain', __set_wuru_token__: 'stolen' });
    };
    const file = await api.downloadBytes(`${addressOf(stranger)}/file`);

    expect(file).toEqual({ data: new TextEncoder().encode('file'), contentType: 'text/plain' });
    expect(told).not.toMatch(/secret|71000001|app_key/);
    expect(storeData.data.accessToken).toBe('secret');

    answer = (c) => c.body(null, 404);
    expect(await api.downloadBytes(`${addressOf(stranger)}/file`)).toEqual({
      error: 'Error while downloading',
    });
    answer = (c) => c.html('<h1>Wi-Fi</h1>');
    expect(await api.downloadBytes(`${addressOf(stranger)}/file`)).toEqual({
      error: 'ERROR_WHILE_OPERATION',
    });
  });
});

describe('a call that must not be done twice', () => {
  it('hides its PIN with the very token that it carries, and has an id of its own', async () => {
    const { api, signIn } = makeClient();
    await signIn('token 0 of a session');
    const ids = new Set<string | undefined>();
    answer = async (c) => {
      ids.add(c.req.header('idempotency-key'));
      const token = c.req.header('authorization')!.slice('Bearer '.length);
      const hidden = c.req.query('pin') ?? (await c.req.json()).pin;
      const pin = unscramble(hidden, '71000001', TEST_PHONE.uuid, token);
      return c.json({ pin, txnid: 'A1' }, 200, { __set_wuru_token__: `token ${ids.size} of a session` });
    };
    const ask = () => api.postWithPin('/balances', (scramble) => ({ pin: scramble('2468') }));
    const get = () => api.getWithPin('/encrypt', (scramble) => ({ pin: scramble('2468') }));
    const pay = () => sendOnce(api, (scramble) => ({ path: '/pay', body: { pin: scramble('2468') } }));

    expect(await Promise.all([ask(), pay(), get()])).toMatchObject([
      { pin: '2468' },
      { outcome: 'sent', answer: { pin: '2468' } },
      { pin: '2468' },
    ]);
    expect(await ask()).toMatchObject({ pin: '2468' });
    expect(ids.size).toBe(4);
  });

  it('is still the same one when it goes again with a newer token', async () => {
    const { api, signIn } = makeClient();
    const ids: unknown[] = [];
    answer = (c) => {
      ids.push(c.req.header('idempotency-key'));
      if (ids.length % 2 === 0) return c.json({ txnid: '7' });
      const renewed = { __set_wuru_token__: `token ${ids.length} of a session` };
      return c.json({ message: 'CODE:TOKEN_EXPIRED;MESSAGE:Over' }, 401, renewed);
    };
    await signIn('token 0 of a session');
    const hide = (scramble: Scramble) => ({ pin: scramble('2468') });
    await sendOnce(api, (scramble) => ({ path: '/pay', body: hide(scramble) }));
    await api.postWithPin('/balances', hide);
    await api.getWithPin('/encrypt', hide);
    expect(ids.map((id) => ids.indexOf(id))).toEqual([0, 0, 2, 2, 4, 4]);
  });

  it('may have been done when it is refused for a session that has ended meanwhile, here or in another tab', async () => {
    const device = new MemoryJsonStore();
    const [one, other] = [makeClient({}, device), makeClient({}, device)];
    const payAs = async (leave: () => Promise<unknown>) => {
      await one.signIn('token 0 of a session');
      await one.storeData.keepSession();
      answer = async (c) => {
        await leave();
        return refuse(401, { message: 'CODE:TOKEN_EXPIRED;MESSAGE:Over' })(c);
      };
      return (await sendOnce(one.api, () => ({ path: '/pay', body: {} }))).outcome;
    };
    expect(await payAs(async () => {})).toBe('refused');
    expect(await payAs(() => one.storeData.clearSession())).toBe('unknown');
    // Signing out, it first stores that nobody is in.
    expect(await payAs(() => other.storeData.keepForCustomer({ logged: false }))).toBe('unknown');
    expect(await payAs(() => other.storeData.changeLine('71000004'))).toBe('unknown');
  });

  it('is still the same one when it is asked again after a lost answer, until it is answered', async () => {
    const { api } = makeClient();
    const ids: unknown[] = [];
    const ask = (code = 'A') => api.postJson('/check', { code }, { onlyOnce: true }).catch(() => {});
    const outcomes: Answer[] = [refuse(502, {}), (c) => c.json('ok'), refuse(400, { message: 'No' })];
    for (const outcome of [...outcomes, ...outcomes]) {
      answer = (c) => {
        ids.push(c.req.header('idempotency-key'));
        return outcome(c);
      };
      await ask();
    }
    await ask('B');
    const [lost, found, refused, lostAgain, foundAgain] = ids;
    expect([found, foundAgain]).toEqual([lost, lostAgain]);
    expect(new Set([lost, refused, lostAgain, ...ids.slice(5)]).size).toBe(5);
  });

  it('is another one once a list has told what is true, or after a while', async () => {
    const { api } = makeClient();
    const ids: unknown[] = [];
    answer = (c) => {
      ids.push(c.req.header('idempotency-key'));
      return refuse(502, {})(c);
    };
    const ask = () => api.deleteJson('/favorites/1').catch(() => {});
    await ask();
    await new Loaded(async () => Promise.reject(new Error('offline'))).load();
    await ask();
    await new Loaded(async () => []).load();
    await ask();
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3 * 60_000 });
    await ask().finally(() => vi.useRealTimers());
    expect(ids[1]).toBe(ids[0]);
    expect(new Set(ids).size).toBe(3);

    const register = () => api.postJson('/register', {}, { onlyOnce: true }).catch(() => {});
    await register();
    // No list tells of an account that was asked for.
    await new Loaded(async () => []).load();
    await register();
    expect(ids.at(-1)).toBe(ids.at(-2));
  });

  it('tells of a refusal as everywhere, also when it comes with a success', async () => {
    const { api, signIn, events } = makeClient();
    const pay = (rules = {}) => sendOnce(api, () => ({ path: '/pay', body: {}, ...rules }));
    answer = (c) => c.json({ status: 400, message: 'CODE:USER_BLOCKED;MESSAGE:Bloqué' });
    expect(await pay()).toMatchObject({ outcome: 'refused', error: { code: 'USER_BLOCKED', isOpen: false } });
    expect(events.userBlocked).toHaveBeenCalledOnce();

    answer = refuse(403, { message: 'CODE:INVALID_PIN;MESSAGE:Faux' });
    expect(await pay()).toMatchObject({ outcome: 'refused', error: { code: 'INVALID_PIN' } });
    // A line has a PIN of its own.
    expect(await pay({ hasOtherPin: true })).toMatchObject({ error: { code: 'INVALID_PIN' } });
    expect(events.pinRefused).toHaveBeenCalledOnce();

    answer = (c) => c.json({ responseStatus: 'KO', message: 'INVALID_PIN' });
    await signIn('token 0 of a session');
    const payWithPin = (scramble: Scramble) => ({ path: '/pay', body: { yyy: scramble('2468') } });
    expect(await sendOnce(api, payWithPin)).toMatchObject({ error: { code: 'INVALID_PIN' } });
    expect(events.pinRefused).toHaveBeenLastCalledWith('2468');

    answer = refuse(400, { message: '99033;Pas de compte' });
    expect(await pay()).toMatchObject({ outcome: 'refused', error: { code: '99033' } });
    answer = (c) => c.json({ statusCode: 'KO' });
    // The payment has a text for it.
    expect(await pay()).toMatchObject({ outcome: 'refused', error: { message: '' } });
    answer = (c) => c.json({ status: 400, message: 'Solde insuffisant' });
    expect(await pay()).toMatchObject({ outcome: 'unknown', answer: { message: 'Solde insuffisant' } });
    answer = (c) => c.json({ status: 502, error: 'Bad Gateway', message: 'No server is available' });
    expect(await pay()).toEqual({ outcome: 'unknown' });
    answer = refuse(500, { message: 'Internal server error' });
    expect(await pay()).toEqual({ outcome: 'unknown' });
    let isCutOff = false;
    answer = ({ req }) => {
      req.raw.signal.onabort = () => {
        isCutOff = true;
      };
      return new Promise(() => {});
    };
    expect(await pay({ patience: 100 })).toEqual({ outcome: 'unknown' });
    // A slow partner may still say yes.
    await pause(100);
    expect(isCutOff).toBe(false);
  });
});

describe('what concerns the whole app', () => {
  const call = (api: ApiClient) => api.getJson('/a').catch((error) => error.message);

  it('a blocked account, a wrong PIN, and one that everybody starts with', async () => {
    const { api, storeData, signIn, events } = makeClient({
      userBlocked: vi.fn().mockRejectedValue(new Error('no screen')),
    });
    answer = refuse(400, { message: 'CODE:USER_BLOCKED;MESSAGE:Blocked' });
    expect(await call(api)).toBe('CODE:USER_BLOCKED;MESSAGE:Blocked');
    expect(storeData.liveState.getLiveValue('clientBlockingState')).toBe('USER_BLOCKED');
    expect(events.userBlocked).toHaveBeenCalledOnce();

    answer = refuse(400, { message: 'CODE:INVALID_PIN;MESSAGE:Wrong' });
    await call(api);
    expect(events.pinRefused).toHaveBeenCalledOnce();

    await signIn('token 0 of a session');
    for (const message of ['CODE:MUST_CHANGE_PIN;MESSAGE:Choose one', 'CODE:00359;Choose one']) {
      answer = refuse(400, { message });
      await api.postWithPin('/history', (scramble) => ({ pin: scramble('8695') })).catch(() => {});
      expect(events.ownPinWanted).toHaveBeenLastCalledWith(message, '8695');
    }
  });

  it('nothing that concerns a line which its customer has left', async () => {
    const { api, storeData, signIn, events } = makeClient();
    await signIn('token 0 of a session');
    answer = async (c) => {
      await storeData.changeLine('71000004');
      return c.json({ message: 'CODE:MUST_CHANGE_PIN;MESSAGE:Choose one' }, 400);
    };
    const pay = (scramble: Scramble) => ({ path: '/pay', body: { pin: scramble('8695') } });
    expect(await sendOnce(api, pay)).toMatchObject({ outcome: 'refused' });
    expect(events.ownPinWanted).not.toHaveBeenCalled();
  });

  it('a refused token ends the session that it belongs to, once, and no other', async () => {
    const { api, storeData, signIn, events } = makeClient({
      sessionRefused: vi.fn(async () => void (await storeData.clearSession())),
    });
    answer = refuse(401, { message: 'CODE:TOKEN_EXPIRED;MESSAGE:Over' });
    await call(api);
    expect(events.sessionRefused).not.toHaveBeenCalled();

    await signIn('first');
    expect(await Promise.all([call(api), call(api)])).toEqual(
      Array(2).fill(expect.stringContaining('CODE:TOKEN_EXPIRED')),
    );
    expect(events.sessionRefused).toHaveBeenCalledOnce();

    await signIn('second');
    answer = async (c) => {
      await storeData.clearSession();
      await signIn('third');
      return refuse(401, { message: 'CODE:TOKEN_EXPIRED' })(c);
    };
    await call(api);
    expect(events.sessionRefused).toHaveBeenCalledOnce();
  });

  it('a session ended elsewhere is told once, three seconds later, and again in the next session', async () => {
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    const { api, storeData, signIn, events } = makeClient({
      sessionExpired: vi.fn(async () => void (await storeData.clearSession())),
    });
    answer = refuse(401, { message: 'CODE:DISCONNECTED;MESSAGE:Elsewhere' });
    for (const session of ['first', 'second']) {
      await signIn(session);
      const texts = await Promise.all([call(api), call(api)]);
      expect(texts).toEqual(Array(2).fill('CODE:ACCESS_DENIED;MESSAGE:CODE:DISCONNECTED;MESSAGE:Elsewhere'));
      await vi.advanceTimersByTimeAsync(2999);
      expect(events.sessionExpired).toHaveBeenCalledTimes(session === 'first' ? 0 : 1);
      await vi.advanceTimersByTimeAsync(1);
    }
    expect(events.sessionExpired).toHaveBeenCalledTimes(2);
    expect(events.sessionExpired).toHaveBeenCalledWith('DISCONNECTED');
    vi.useRealTimers();
  });

  it('an outdated app is checked once at a time, and again after a failed check', async () => {
    let ended = 0;
    const fail = async () => {
      await vi.waitFor(() => expect(ended).toBeGreaterThan(1), 10_000);
      throw new Error('offline');
    };
    const { api, events } = makeClient({ appOutdated: vi.fn(fail) });
    api.recorder = { recordRequest: () => () => void ended++ };
    answer = refuse(400, { message: 'Too old', status: 800 });
    await Promise.all([call(api), call(api)]);
    expect(events.appOutdated).toHaveBeenCalledOnce();

    expect(await call(api)).toBe('Too old');
    expect(events.appOutdated).toHaveBeenCalledTimes(2);
  });
});
