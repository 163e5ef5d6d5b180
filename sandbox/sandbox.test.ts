import { setTimeout } from 'node:timers/promises';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { scramblePayload } from '../src/backend/scrambler/scrambler';
import { setValues } from '../tests/support/setValues';
import { ALPHABET, APP_API_KEY, DEMO_SECRETS, LINE_PIN } from './operator/appSettings';
import { REMOTE_CONFIGURATION } from './operator/remoteConfiguration';
import { careThreadOf } from './push/keys';
import { type Sandbox, startSandbox } from './startSandbox';
import { DEMO_PIN } from './world/customers';
import { MAIN_WALLET } from './world/Ledger';

const DEVICE = '0b8f5a52-6f0e-4b53-9a3c-3f7e6d1c2b4a';
const NALEDI = '71000001';
const THABO = '71000002';

let sandbox: Sandbox;
const texts: unknown[] = [];
beforeAll(async () => {
  sandbox = await startSandbox({ sendText: (...text) => texts.push(text) });
});
beforeEach(() => {
  sandbox.world.reset();
  texts.length = 0;
});
afterAll(() => sandbox.close());

interface Asker {
  msisdn: string;
  token: string;
}

async function call(path: string, body?: object, asker?: Asker, headers: Record<string, string> = {}) {
  const answer = await fetch(`${sandbox.url}/api${path}`, {
    method: body ? 'POST' : 'GET',
    body: body && JSON.stringify(body),
    headers: {
      __zms_terminal_uuid__: DEVICE,
      __app_key__: scramblePayload(DEVICE.slice(0, 18), APP_API_KEY, DEVICE, DEVICE.slice(18), ALPHABET),
      ...(asker && { authorization: `Bearer ${asker.token}`, __msisdn__: asker.msisdn }),
      ...headers,
    },
  });
  return { status: answer.status, headers: answer.headers, body: await answer.json() };
}

/** What the script of a published page calls. */
async function callPlatform(name: string, body: object, asker: Partial<Asker>, callId = '') {
  const { id, secret: appSecret } = DEMO_SECRETS.uid;
  const { msisdn = '', token } = asker;
  const proof = { ...(token && { __wuru_access_token__: token }), 'idempotency-key': callId };
  const headers = { __appid__: id, __appsecret__: appSecret, __userid__: msisdn, ...proof };
  const address = `${sandbox.url}/platform/api/v1/c/apps/${id}/exec/${name}`;
  return (await fetch(address, { method: 'POST', headers, body: JSON.stringify(body) })).json();
}

async function signIn(msisdn: string): Promise<Asker> {
  const code = sandbox.world.codes.newCode(msisdn);
  const { headers } = await call('/common/otp/validate', { msisdn, token: code, deviceId: DEVICE });
  return { msisdn, token: headers.get('__set_wuru_token__') ?? '' };
}

function secret(pin: string, { msisdn, token }: Asker): string {
  return scramblePayload(msisdn, pin, DEVICE, token, ALPHABET);
}

test('a code signs its number in once, and only while it is fresh', async () => {
  const validate = (token: string, msisdn = NALEDI) =>
    call('/common/otp/validate', { msisdn, token, deviceId: DEVICE }).then(({ status }) => status);
  const code = sandbox.world.codes.newCode(NALEDI);

  expect(await validate('0000')).toBe(400);
  expect(await validate(code, THABO)).toBe(400);
  expect(await validate(code)).toBe(200);
  expect(await validate(code)).toBe(400);

  const late = sandbox.world.codes.newCode(NALEDI);
  sandbox.world.minutesAhead = 6;
  expect(await validate(late)).toBe(400);
});

test('codes and proofs can’t be guessed: after a few wrong ones the right one is of no use either', async () => {
  const naledi = await signIn(NALEDI);
  const code = sandbox.world.codes.newCode(NALEDI);
  const tryCode = (token: string) =>
    call('/common/otp/validate', { msisdn: NALEDI, token, deviceId: DEVICE }).then(({ status }) => status);
  for (const wrong of ['1', '2', '3', '4', '5']) expect(await tryCode(wrong)).toBe(400);
  expect(await tryCode(code)).toBe(400);

  const { firstName, lastName, birthDate, birthPlace } = sandbox.world.customer(NALEDI);
  const owner = { firstName, lastName, birthDate, birthPlace };
  const prove = (proof: object) => call('/wallet-manager/unbar', proof, naledi);
  for (const wrong of ['Maun', 'Serowe'])
    expect((await prove({ ...owner, birthPlace: wrong })).body.message).toBe('Failed');
  expect((await prove(owner)).body.message).toContain('CODE:ONLY_IN_AGENCIES');
});

test('the code for a delivery goes to its customer, proves that delivery alone, and can’t be guessed', async () => {
  const { world } = sandbox;
  const thabo = await signIn(THABO);
  const order = '240117';
  const send = (msisdnClient: string) =>
    call('/market/commande/send-otp', { numOrder: order, msisdnClient }, thabo);
  const deliver = async (otp: string) => {
    const proof = { numCommande: order, otp, msisdnClient: NALEDI };
    return (await call('/market/commande/validateSignature', proof, thabo)).body.responseStatus;
  };
  expect(await deliver('')).toBe('KO');
  // Whomever the agent names.
  await send('71000003');
  expect(texts.splice(0)).toEqual([[NALEDI, world.deliveryCodes.of(order), { order }]]);
  const code = world.deliveryCodes.of(order);
  expect((await call('/common/otp/validate', { msisdn: NALEDI, token: code, deviceId: DEVICE })).status).toBe(
    400,
  );
  for (const wrong of ['1', '2', '3', '4', '5', code]) expect(await deliver(wrong)).toBe('KO');
  await send(NALEDI);
  expect(await deliver(world.deliveryCodes.of(order))).toBe('OK');
});

test('a new PIN can’t be had by guessing the balance, and who has guessed too often may still unblock the account', async () => {
  const naledi = await signIn(NALEDI);
  const customer = sandbox.world.customer(NALEDI);
  const { firstName, lastName, birthDate, birthPlace } = customer;
  const balance = sandbox.world.ledger.balance({ msisdn: NALEDI, wallet: MAIN_WALLET });
  const proof = { birthDate, transactionType: 'P2P', transactionAmount: '75' };
  const ask = (balance: number) => call('/wallet-manager/forgotten-password', { ...proof, balance }, naledi);
  for (const wrong of [1, 2, 3, 4, 5]) expect((await ask(wrong)).body).toEqual({ TXNSTATUS: 400 });
  expect((await ask(balance)).body.message).toContain('CODE:ONLY_IN_AGENCIES');
  expect(customer.pin).toBe(DEMO_PIN);

  const owner = { firstName, lastName, birthDate, birthPlace };
  expect((await call('/wallet-manager/unbar', owner, naledi)).body.message).toBe('Success');
  customer.wrongAnswers = 4;
  expect((await ask(balance)).body).toEqual({ TXNSTATUS: 200 });
  expect(customer.pin).not.toBe(DEMO_PIN);
});

test('a link signs in once, and only on the phone that has asked for it', async () => {
  const tokenOf = (link: string) => link.replace('/login?token=', '');
  const resolve = (token: string, deviceId: string) =>
    call('/common/otp/resolve', { token, deviceId }).then(({ status }) => status);
  const asked = tokenOf(sandbox.world.codes.loginLink(NALEDI, DEVICE));
  expect(await resolve(asked, 'another')).toBe(400);
  expect(await resolve(asked, DEVICE)).toBe(200);
  expect(await resolve(asked, DEVICE)).toBe(400);
  expect(await resolve(tokenOf(sandbox.world.codes.loginLink(NALEDI)), 'another')).toBe(200);
});

test('strangers, and customers who ask in the name of another, are refused', async () => {
  const naledi = await signIn(NALEDI);
  const cases: [string, Parameters<typeof call>, number, string][] = [
    [
      'not the app',
      ['/configs?key=CLASSIFY', undefined, undefined, { __app_key__: 'x' }],
      403,
      'UNKNOWN_APP',
    ],
    ['nobody', ['/userUniqueId'], 401, 'NOT_SIGNED_IN'],
    ['an old token', ['/ping', {}, { ...naledi, token: 'old' }], 401, 'TOKEN_EXPIRED'],
    ['another number', ['/ping', {}, { ...naledi, msisdn: THABO }], 403, 'NOT_YOUR_NUMBER'],
    ['another number in the body', ['/ping', { msisdn: THABO }, naledi], 403, 'NOT_YOUR_NUMBER'],
  ];
  for (const [who, request, status, code] of cases) {
    const answer = await call(...request);
    expect([who, answer.status, answer.body.message]).toEqual([
      who,
      status,
      expect.stringContaining(`CODE:${code};`),
    ]);
  }
  expect((await call('/ping', { msisdn: NALEDI }, naledi)).body).toEqual({ status: '200' });
});

test('the mini-app platform believes no number without its session, and tells what it has done after that, too', async () => {
  const naledi = await signIn(NALEDI);
  const meters = async (token?: string, callId = '') => {
    const { status, data } = await callPlatform('power/meters', {}, { msisdn: NALEDI, token }, callId);
    return status === 'OK' ? 'told' : data.code;
  };
  expect(await meters()).toBe('NOT_SIGNED_IN');
  expect(await meters((await signIn(THABO)).token)).toBe('NOT_YOUR_NUMBER');
  expect(await meters('old', 'A')).toBe('TOKEN_EXPIRED');
  expect(await meters(naledi.token, 'A')).toBe('told');
  sandbox.world.sessions.clear();
  expect([await meters(naledi.token, 'A'), await meters(naledi.token, 'B')]).toEqual([
    'told',
    'TOKEN_EXPIRED',
  ]);
});

test('customer care tells a thread only to whoever has its key, which is made for its owner', async () => {
  const user = careThreadOf(NALEDI);
  const path = `/batch/generate-key?clientId=${user}`;
  expect((await call(path, undefined, await signIn(THABO))).status).toBe(403);
  const { hash: key } = (await call(path, undefined, await signIn(NALEDI))).body;
  const statuses = [{ user }, { user, key: user }, { user, key }].map(async (greeting) => {
    const body = JSON.stringify({ ...greeting, text: 'ok', language: 'fr' });
    return (await fetch(`${sandbox.url}/chat/messages`, { method: 'POST', body })).status;
  });
  expect(await Promise.all(statuses)).toEqual([403, 403, 200]);
});

test('what the app keeps from a customer is refused to whoever calls without it', async () => {
  const TONIGHT = { fr: 'De retour à minuit.', en: 'Back at midnight.' };
  setValues(REMOTE_CONFIGURATION.APP_SERVICES_CONFIG_2, {
    'TELCO.SERVICES.P2P': { state: 'closed', alert: TONIGHT },
    ELECTRICITY: { state: 'closed', alert: TONIGHT },
  });
  const { world } = sandbox;
  const [naledi, kabo, mpho] = [await signIn(NALEDI), await signIn('71000004'), await signIn('71000006')];
  const [ticket] = world.marketplace.visitor(NALEDI).tickets;
  const [own, next] = [secret(DEMO_PIN, mpho), secret('1357', mpho)];
  const shop = { marchandCode: '123456', msisdn: NALEDI, amount: '5', wallet: 'TELCO' };
  const airtime = { msisdn: NALEDI, receiver: THABO, amount: '5', secret: secret(LINE_PIN, naledi) };
  const before = world.ledger.history(NALEDI).length;

  const answers = [
    await call(`/market/tickets/validate/${ticket!.code}`, undefined, kabo),
    await call('/payment-manager/zmy/merch-pay/one-step', shop, naledi),
    await call('/wallet-manager/transaction/telco/p2p', airtime, naledi),
    await call('/wallet-manager/change-pin', { pin: own, newPin: next, confirmPin: next }, mpho),
  ];
  expect(answers.map(({ body }) => body.message.split(';')[0])).toEqual([
    'CODE:NOT_ALLOWED',
    'CODE:WALLET_NOT_ALLOWED',
    'CODE:SERVICE_CLOSED',
    'CODE:ACCOUNT_CLOSED',
  ]);
  expect(answers[2]!.body.message).toContain(TONIGHT.fr);

  const current = { meter: `142${NALEDI}`, amount: 50, wallet: '12', pin: secret(DEMO_PIN, naledi) };
  expect(await callPlatform('power/buy', current, naledi)).toMatchObject({
    status: 'FAILED',
    message: TONIGHT,
  });
  expect([ticket!.level, world.ledger.history(NALEDI).length]).toEqual([0, before]);
});

test('three wrong PINs in a row block the account', async () => {
  const naledi = await signIn(NALEDI);
  const check = async (pin: string) => {
    const { body } = await call('/wallet-manager/checkSecret', { secret: secret(pin, naledi) }, naledi);
    return body.message.split(';')[0];
  };
  const answers = [];
  for (const pin of ['1111', '2222', DEMO_PIN, '1111', '2222', '3333', DEMO_PIN])
    answers.push(await check(pin));
  const [wrong, blocked] = ['CODE:INVALID_PIN', 'CODE:USER_BLOCKED'];
  expect(answers).toEqual([wrong, wrong, 'OK', wrong, wrong, blocked, blocked]);
});

test('wrong PINs of the line close the sending of airtime, and nothing else', async () => {
  const naledi = await signIn(NALEDI);
  const send = async (pin: string) => {
    const order = { msisdn: NALEDI, receiver: THABO, amount: '5', secret: secret(pin, naledi) };
    return (await call('/wallet-manager/transaction/telco/p2p', order, naledi)).body.message.split(';')[0];
  };
  const [wrong, closed] = ['CODE:INVALID_PIN', 'CODE:LINE_PIN_BLOCKED'];
  const answers = [];
  for (const pin of ['1111', LINE_PIN, DEMO_PIN, '1111', '2222', LINE_PIN]) answers.push(await send(pin));
  expect(answers).toEqual([wrong, 'OK', wrong, wrong, closed, closed]);
  const check = { secret: secret(DEMO_PIN, naledi) };
  expect((await call('/wallet-manager/checkSecret', check, naledi)).body.message).toBe('OK');
});

test('money that is sent is gone from the balance and stands in both histories', async () => {
  const { ledger } = sandbox.world;
  const naledi = { msisdn: NALEDI, wallet: MAIN_WALLET };
  const thabo = { msisdn: THABO, wallet: MAIN_WALLET };
  const before = [ledger.balance(naledi), ledger.balance(thabo)] as const;

  const sent = ledger.transfer({ service: 'P2P', from: naledi, to: thabo, amount: 10.1, fee: 0.2 });

  expect(ledger.balance(naledi)).toBeCloseTo(before[0] - 10.3, 10);
  expect(ledger.balance(thabo)).toBeCloseTo(before[1] + 10.1, 10);
  expect([ledger.history(NALEDI)[0], ledger.history(THABO)[0]]).toEqual([sent, sent]);
  expect(() => ledger.pay(naledi, 'Shop', { service: 'MERCHPAY', amount: 1e6 })).toThrow(
    'INSUFFICIENT_BALANCE',
  );

  const asker = await signIn(NALEDI);
  const question = { pin: secret(DEMO_PIN, asker), wallets: [{ code: Number(MAIN_WALLET) }] };
  const { body } = await call('/wallet-manager/zmy/balances', question, asker);
  expect(body).toMatchObject([{ code: MAIN_WALLET, balance: ledger.balance(naledi) }]);
});

test('a payment needs the PIN and a wallet of one’s own; it goes again only after a yes, which counts once', async () => {
  const naledi = await signIn(NALEDI);
  const pay = async (change: object = {}) => {
    const body = {
      sender: { msisdn: NALEDI, wallet: { code: MAIN_WALLET } },
      receiver: { msisdn: THABO, wallet: { code: MAIN_WALLET } },
      amount: '50',
      fee: '1',
      pin: secret(DEMO_PIN, naledi),
      ...change,
    };
    return (await call('/wallet-manager/transaction/zmy/p2p', body, naledi)).body;
  };
  const refused = (code: string) => ({ message: expect.stringMatching(`^CODE:${code};`) });
  const { ledger } = sandbox.world;
  const balance = () => ledger.balance({ msisdn: NALEDI, wallet: MAIN_WALLET });
  const before = balance();

  expect(await pay({ pin: undefined })).toMatchObject(refused('PIN_REQUIRED'));
  expect(await pay({ pin: secret('1111', naledi) })).toMatchObject(refused('INVALID_PIN'));
  expect(await pay({ sender: { msisdn: NALEDI, wallet: { code: '30' } } })).toMatchObject(
    refused('NO_SUCH_WALLET'),
  );
  expect(await pay({ sender: { msisdn: THABO, wallet: { code: MAIN_WALLET } } })).toMatchObject(
    refused('NOT_YOUR_NUMBER'),
  );
  expect(balance()).toBe(before);

  const first = await pay();
  expect(first).toEqual({ txnid: ledger.history(NALEDI)[0]!.id, newbalance: before - 51 });
  const question = await pay();
  expect(question.message).toContain(`CODE:IDENTICAL_TRANSACTION;txnid:${first.txnid};mtdservice:P2P;`);
  const yes = { caction: '1', txnid: first.txnid, service: 'P2P' };
  expect(await pay(yes)).toMatchObject({ newbalance: before - 102 });
  expect(await pay(yes)).toMatchObject(refused('IDENTICAL_TRANSACTION'));
});

test('a bundle is paid by whom its code says, and fills the line that it was bought for', async () => {
  const naledi = await signIn(NALEDI);
  const categories = await call(`/services/DATA,BY_ZMY/tag?msisdn=${THABO}`, undefined, naledi);
  const [offer] = (await call(`/services?parent=${categories.body[0].id}`, undefined, naledi)).body;
  const [airtimeCodes, moneyCodes] = offer.action.replace('ipp:', '').split('__');
  const buy = async (ippCode: string, price = '5') => {
    const order = {
      sender: { msisdn: NALEDI, ippCode },
      receiver: { msisdn: THABO, ippCode },
      price,
      walletCode: MAIN_WALLET,
      pin: secret(DEMO_PIN, naledi),
    };
    return (await call('/purchase-manager/purchase/bundle', order, naledi)).body;
  };
  const refusal = { message: expect.stringContaining('CODE:NO_SUCH_OFFER') };
  const { ledger, allowances } = sandbox.world;
  const held = () => [
    ledger.balance({ msisdn: NALEDI, wallet: MAIN_WALLET }),
    allowances.of(THABO).find(({ resource }) => resource === 'data')?.left,
  ];
  const [money = 0, data = 0] = held();

  const [forMyself, forOthers] = moneyCodes.split('|');
  expect(await buy(airtimeCodes.split('|')[1])).toMatchObject(refusal);
  expect(await buy(forMyself)).toMatchObject(refusal);
  expect(await buy(forOthers, '1')).toMatchObject(refusal);
  expect(held()).toEqual([money, data]);
  expect(await buy(forOthers)).toMatchObject({ newbalance: money - 5 });
  expect(held()).toEqual([money - 5, data + 150 * 1024]);
});

test('a call that comes twice with the same id is done once, and answered the same', async () => {
  const naledi = await signIn(NALEDI);
  const check = (id: string, pin: string) =>
    call('/wallet-manager/checkSecret', { secret: secret(pin, naledi) }, naledi, { 'idempotency-key': id });
  const [first, second] = await Promise.all([check('A', '1111'), check('A', '1111')]);
  expect(second.body).toEqual(first.body);
  await check('A', '1111');
  expect(sandbox.world.customer(NALEDI).wrongPins).toBe(1);
  expect((await check('B', DEMO_PIN)).status).toBe(200);
});

test('what was done is answered the same after the sign-out, and a refused token may be followed by a good one', async () => {
  const former = await signIn(NALEDI);
  const check = (id: string, asker: Asker) =>
    call('/wallet-manager/checkSecret', { secret: secret(DEMO_PIN, asker) }, asker, {
      'idempotency-key': id,
    });
  const done = await check('A', former);
  await call('/disconnect', {}, former);
  const again = await check('A', former);
  expect([again.status, again.body]).toEqual([200, done.body]);
  expect(again.headers.has('__set_wuru_token__')).toBe(false);
  expect((await check('B', former)).status).toBe(401);
  expect((await check('B', await signIn(NALEDI))).status).toBe(200);
});

test('a call is heard to its end before its connection closes, or its sender would lose the answer', async () => {
  const { readable, writable } = new TransformStream<Uint8Array>();
  const photos = writable.getWriter();
  const heads = { 'idempotency-key': 'A' };
  const request = { method: 'POST', headers: heads, body: readable, duplex: 'half' };
  let isAnswered = false;
  const answer = fetch(`${sandbox.url}/api/ping`, request).finally(() => {
    isAnswered = true;
  });
  await photos.write(Buffer.from('half'));
  await call('/common/otp/generate', { msisdn: NALEDI });
  expect(isAnswered).toBe(false);
  await photos.close();
  expect((await answer).status).toBe(403);
});

test('a renewed token and the former one are good until the sign-out, each with a PIN of its own', async () => {
  const former = await signIn(NALEDI);
  const ping = async () => (await call('/ping', { msisdn: NALEDI }, former)).headers;
  expect((await ping()).has('__set_wuru_token__')).toBe(false);
  sandbox.world.sessions.renewsAfter = 0;
  const renewed = { ...former, token: (await ping()).get('__set_wuru_token__') ?? '' };
  const check = async (asker: Asker, pinOf: Asker) =>
    (await call('/wallet-manager/checkSecret', { secret: secret(DEMO_PIN, pinOf) }, asker)).status;

  expect(renewed.token).not.toBe(former.token);
  expect([await check(former, former), await check(renewed, renewed)]).toEqual([200, 200]);
  expect(await check(renewed, former)).toBe(400);
  await call('/disconnect', {}, former);
  expect([await check(former, former), await check(renewed, renewed)]).toEqual([401, 401]);
});

test('a call can be made to fail, stall, answer rubbish or lose its connection', async () => {
  const { world } = sandbox;
  const validate = '/common/otp/validate';
  const login = () =>
    call(validate, { msisdn: NALEDI, token: world.codes.newCode(NALEDI), deviceId: DEVICE });

  world.faults.set(validate, { status: 503, message: 'CODE:BUSY' });
  expect(await login()).toMatchObject({ status: 503, body: { message: 'CODE:BUSY' } });
  world.faults.set(validate, 'rubbish');
  await expect(login()).rejects.toThrow('JSON');
  world.faults.set(validate, [{ status: 200, body: null }]);
  expect([(await login()).body, (await login()).body]).toEqual([null, { message: 'OK' }]);
  world.sessions.clear();
  world.faults.set(validate, 'stall');
  expect(await Promise.race([login(), setTimeout(200, 'silence')])).toBe('silence');
  world.faults.set(validate, 'drop-before');
  await expect(login()).rejects.toThrow('fetch failed');
  expect(world.sessions.size).toBe(0);
  world.faults.set(validate, 'drop-after');
  await expect(login()).rejects.toThrow('fetch failed');
  expect(world.sessions.size).toBe(1);
});

test('what an advertisement sells is for the operator’s own numbers, and costs nobody else anything', async () => {
  const plans = async (asker: Asker) => {
    const { body } = await call('/ads?tag=TELCO_BOTTOM', undefined, asker);
    return body.flatMap(({ action }: { action: { ipp?: string } }) => action.ipp ?? []);
  };
  const [naledi, tumelo] = [await signIn(NALEDI), await signIn('71000007')];
  const [[ipp], none] = [await plans(naledi), await plans(tumelo)];
  expect(none).toEqual([]);
  const held = ({ msisdn }: Asker) => sandbox.world.ledger.balance({ msisdn, wallet: 'TELCO' });
  const before = held(tumelo);
  const order = { msisdn: tumelo.msisdn, tierce: tumelo.msisdn, ipp };
  expect(await call('/place-plan', order, tumelo)).toMatchObject({ status: 400 });
  expect(held(tumelo)).toBe(before);
});

test('what a line holds is used up little by little, and ends with its day', () => {
  const { world } = sandbox;
  const held = () => world.allowances.of(THABO).map(({ resource, left }) => [resource, left]);
  expect(held()).toEqual([
    ['data', 800 * 1024],
    ['calls', 20 * 60],
  ]);
  world.minutesAhead = 60;
  expect(held()).toEqual([
    ['data', 770 * 1024],
    ['calls', 20 * 60 - 12],
  ]);
  world.minutesAhead = 2 * 24 * 60;
  expect(held().map(([resource]) => resource)).toEqual(['calls']);
  world.allowances.give(THABO, { data: 100 }, 7);
  expect(held()).toContainEqual(['data', 100 * 1024]);
  world.minutesAhead = 4 * 24 * 60;
  expect(held()).toEqual([]);
});

test('a page that isn’t the app has no rights at its address', async () => {
  sandbox.world.faults.set('/ping', 'rubbish');
  const answer = await fetch(`${sandbox.url}/api/ping`);
  expect(answer.headers.get('content-security-policy')).toMatch(/^sandbox /);
});
