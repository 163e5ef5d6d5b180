import { beforeEach, expect, it, vi } from 'vitest';
import { ApiClient } from '../../backend/ApiClient';
import { ApiError } from '../../backend/ApiError';
import { container } from '../../core/Container';
import { Live } from '../../core/Live';
import { isPaymentUnderWay } from '../../core/paymentUnderWay';
import { StoreData } from '../../core/StoreData';
import { numberOf } from '../../core/values/fieldReaders';
import { showRecapSheet } from '../../payment/receipt/showRecapSheet';
import {
  createSubInterpreter,
  endService,
  registerBuiltin,
  runScript,
  runScriptSafely,
  scriptText,
} from '../../script';
import { askPin } from '../../session/pin/askPin';
import { UserService } from '../../session/UserService';
import { catalogueWith } from '../../testing/catalogueWith';
import { fakeBackend } from '../../testing/fakeBackend';
import { signedInStore } from '../../testing/signedInStore';
import { openScriptModal } from '../pages/openScriptModal';
import { MiniServiceLibrary } from '../services/MiniServiceLibrary';
import { customerBuiltins } from './customerBuiltins';
import { modalBuiltins } from './modalBuiltins';
import { navigationBuiltins } from './navigationBuiltins';
import { pinBuiltins } from './pinBuiltins';
import { resultBuiltins } from './resultBuiltins';
import { storeBuiltins } from './storeBuiltins';
import { valueBuiltins } from './valueBuiltins';

vi.mock('../../session/pin/askPin');
vi.mock('../pages/openScriptModal');
vi.mock('../../catalogue/refusals', () => ({ sayUnavailable: vi.fn() }));
vi.mock('../../payment/receipt/showRecapSheet');
vi.mock('../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));
vi.mock('../../backend/scrambler/scrambler', () => ({ scrambleForSession: (pin: string) => `~${pin}` }));

const families = {
  ...customerBuiltins,
  ...modalBuiltins,
  ...navigationBuiltins,
  ...pinBuiltins,
  ...resultBuiltins,
  ...storeBuiltins,
  ...valueBuiltins,
};
for (const [name, native] of Object.entries(families)) registerBuiltin(name, native);

const answers = {
  '/wallet-manager/zmy/check-client-infos': { name: 'Naledi' },
  '/encrypt-pin': { encodedPin: 'x9' },
};
let calls: ReturnType<typeof fakeBackend>['calls'];

beforeEach(async () => {
  isPaymentUnderWay.value = false;
  const backend = fakeBackend(answers);
  calls = backend.calls;
  container.bind(ApiClient, () => backend.api);
  const store = await signedInStore({
    accessToken: 't',
    shipping: { town: 'Maun' },
    profile: { pinCode: '1' },
  });
  container.bind(UserService, () => new UserService(store));
});

const run = (script: string) => runScript(createSubInterpreter(), script);

it.each([
  ['getPin()', null, '[null, null, null]'],
  ['getPin()', '2468', '[~2468, null, ~2468]'],
  ["getPin('PIN', false, true)", '2468', '[2468, null, ~2468]'],
  ["getPinWithEm('PIN', true)", null, '[null, null, null]'],
  ["getPinWithEm('PIN', true)", '2468', '[x9, null, ~2468]'],
  ["getClientInfos()['status']", null, '400'],
  ["getClientInfos()['data']['name']", '2468', 'Naledi'],
])('%s with the PIN %s is %s', async (script, pin, expected) => {
  vi.mocked(askPin).mockResolvedValue(pin);
  expect(await run(`'' + ${script}`)).toBe(expected);
  expect(calls.length).toBe(pin && /Em|Infos/.test(script) ? 1 : 0);
  expect(JSON.stringify(calls)).not.toMatch(/"2468"/);
});

it.each([null, 'OK'])('a PIN for a partner that comes as %o is null', async (answer) => {
  container.bind(ApiClient, () => fakeBackend({ '/encrypt-pin': answer }).api);
  vi.mocked(askPin).mockResolvedValue('2468');
  expect(await run("getPinWithEm('PIN', true)")).toBeNull();
});

it.each(['getClientInfos(getPin()[0])', "getClientInfos(getPin('PIN', false, true)[0])"])(
  '%s sends the PIN hidden once',
  async (script) => {
    vi.mocked(askPin).mockResolvedValue('2468');
    await run(script);
    expect(calls[0]?.body).toMatchObject({ secret: '~2468' });
  },
);

it('a wrong PIN that was sent to ask who the customer is goes out once, and scripts know it by its code', async () => {
  const refusal = new ApiError('CODE:INVALID_PIN;MESSAGE:Code incorrect.', 400, 'INVALID_PIN');
  const { api, calls } = fakeBackend({ '/wallet-manager/zmy/check-client-infos': refusal });
  container.bind(ApiClient, () => api);
  vi.mocked(askPin).mockResolvedValue('1111');
  const who = "getClientInfos(pin)['error']";
  const paid = "apiCall('shop.pay', {pin: pin})['body']['code']";
  expect(await run(`pin = getPin()[2]; first = ${who}; [first, ${who}, ${paid}]`)).toEqual([
    refusal.message,
    refusal.message,
    'INVALID_PIN',
  ]);
  expect(calls).toHaveLength(1);
});

it('calls a customer by name, and by number for as long as there is none', async () => {
  expect(await run('[_fullName(), _userName()]')).toEqual(['71000001', '71000001']);
  const users = container.get(UserService);
  const { info } = users.currentUser;
  users.updateUser({ info: { ...info, firstName: 'Naledi', lastName: 'Kgosi' } });
  expect(await run('[_fullName(), _userName()]')).toEqual(['Naledi Kgosi', 'Naledi Kgosi']);
});

it('gives scripts the app’s store as it is, without what opens the account', async () => {
  expect(await run("'' + yondoStore()['data']")).toBe(
    '{lang: fr, msisdn: 71000001, shipping: {town: Maun}, profile: {}}',
  );
  expect(await run("mapPut(yondoStore()['data'], 'accessToken', 'mine')")).toBeNull();
  expect(await run("yondoStore()['data']['constructor']")).toBeNull();

  const kept = "kept = yondoStore()['data']; town = kept['shipping'];";
  expect(await run(`${kept} town['town'] = 'Ghanzi'; mapRemove(kept, 'lang'); '' + kept`)).toBe(
    '{msisdn: 71000001, shipping: {town: Ghanzi}, profile: {}}',
  );
  const { data } = container.get(StoreData);
  expect([data.lang, data.shipping, data.profile]).toEqual([undefined, { town: 'Ghanzi' }, { pinCode: '1' }]);
});

it('shares with scripts what holds for now, and makes sense of whatever they put there', async () => {
  const store = container.get(StoreData);
  const unread = new Live('unread', (held) => numberOf(held) ?? 0);
  unread.set(store, 3);
  expect(await run("now = yondoStore()['tmp']; now['unread'] = now['unread'] + 1")).toBe(4);
  expect(unread.in(store)).toBe(4);
  await run("mapPut(yondoStore()['tmp'], 'unread', ['many'])");
  expect(unread.in(store)).toBe(0);
});

it('lets no script write into the next customer’s store, not even after a call that has failed', async () => {
  registerBuiltin('lose', async () => {
    endService();
    throw new Error('too late');
  });
  await expect(run("kept = yondoStore()['data']; lose(); kept['lang'] = 'en'")).rejects.toThrow('gone');
  expect(container.get(StoreData).data.lang).toBe('fr');
});

it('keeps all that a script stores, also where nobody waits for it', async () => {
  runScriptSafely(
    "localStorageSet('to', '710'); localStorageSet('name', 'Ana'); localStorageSet('old', 1)",
    null,
  );
  runScriptSafely("localStorageRemove('old')", null);
  expect(await run("'' + [localStorageGet('to'), localStorageGet('name'), localStorageGet('old')]")).toBe(
    '[710, Ana, null]',
  );
});

it.each([
  ["m = {a: 1}; [mapPut(m, 'a'), mapRemove(m), m]", '[null, null, {a: 1}]'],
  [
    'l = [1]; [listAdd(l), listInsert(l, 0), listRemove(l), listRemove(l, 1), l]',
    '[null, null, null, null, [1]]',
  ],
  [
    "l = [1]; [listAdd(l, null), listInsert(l, 0, 'a'), listRemove(l, 1), l]",
    '[true, true, true, [a, null]]',
  ],
  ["[mapPut(5), listAdd('a', 1)]", '[true, true]'],
])('%s gives %s', async (script, text) => {
  expect(scriptText(await run(script))).toBe(text);
});

it('lays no page over another that the operator has closed', async () => {
  container.bind(MiniServiceLibrary, () => ({ findMiniService: async () => ({ code: 'FEES' }) }) as never);
  const { published } = await catalogueWith({ FEES: { state: 'closed' } });
  published.list.value = [{ code: 'FEES', name: 'Fees', weight: 0 }];
  published.pages.value = new Map([['FEES', ['FEES_TERMS']]]);
  for (const page of ['FEES', 'FEES_TERMS', 'TOWNS']) await run(`modal('${page}', {}, {bottomModal: true})`);
  expect(vi.mocked(openScriptModal).mock.calls.map(([code]) => code)).toEqual(['TOWNS']);
});

it('hands over what a page that lay over another has to say', async () => {
  await catalogueWith({});
  const layer = { result: Promise.resolve(undefined) } as never;
  vi.mocked(openScriptModal).mockReturnValueOnce({ layer, output: new Map([['town', 'Maun']]) });
  expect(await run("modal('TOWNS', {}, {}); [_RET_['town'], _R_()['town']]")).toEqual(['Maun', 'Maun']);
});

it('shows what it can’t read of a receipt as the script wrote it, and never as 0 or under no name', async () => {
  await run(
    `showWuruResume({title: 'Paid', target: '710', targetName: 'To', amount: '1 500', fees: 'free', total: 1500, date: 'soon', details: [{value: 'lost'}, {label: 'Town', value: 'Maun'}]})`,
  );
  const details = [['Town', 'Maun']];
  expect(showRecapSheet).toHaveBeenCalledWith(
    expect.objectContaining({ amount: 1500, fees: 'free', total: 1500, date: 'soon', details }),
  );
});
