import { type Signal, signal } from '@preact/signals';
import { beforeEach, expect, it, vi } from 'vitest';
import { ApiClient } from '../../backend/ApiClient';
import { ApiError } from '../../backend/ApiError';
import type { Refusal } from '../../backend/failures';
import { AppConfig } from '../../core/AppConfig';
import { container } from '../../core/Container';
import { isPaymentSent, isPaymentUnderWay } from '../../core/paymentUnderWay';
import { SettingsStore } from '../../core/SettingsStore';
import { setTexts } from '../../core/translations/translate';
import { WalletService } from '../../money/balances/WalletService';
import { TariffService } from '../../money/tariffs/TariffService';
import { TelcoAccount } from '../../money/telco/TelcoAccount';
import { NOTES } from '../../payment/notes/notePayment';
import { BrowserJsonStore } from '../../platform/BrowserJsonStore';
import { DeviceVault } from '../../platform/DeviceVault';
import { randomUuid } from '../../platform/deviceId';
import { MemoryJsonStore } from '../../platform/JsonStore';
import { connectScriptHost, registerBuiltin, runScriptSafelyAsync, toScript } from '../../script';
import { askPin } from '../../session/pin/askPin';
import { fakeBackend } from '../../testing/fakeBackend';
import { fakeVault } from '../../testing/fakeVault';
import { signedInStore } from '../../testing/signedInStore';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../../widgets/dialogs/showSuccessDialog';
import { showUnderWayDialog } from '../../widgets/dialogs/showUnderWayDialog';
import { clearUp } from '../builtins/clearUp';
import { pinBuiltins } from '../builtins/pinBuiltins';
import { valueBuiltins } from '../builtins/valueBuiltins';
import { readMiniService } from '../services/MiniServiceRecord';
import { PlatformClient } from '../services/PlatformClient';
import type { Ground } from './Ground';
import { leading, word } from './inFront';
import { makePageData, ScriptContext } from './ScriptContext';
import { runTap } from './taps';

vi.mock('../../session/pin/askPin');
vi.mock('../../widgets/dialogs/showErrorDialog');
vi.mock('../../widgets/dialogs/showSuccessDialog');
vi.mock('../../widgets/dialogs/showUnderWayDialog');
vi.mock('../../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));
vi.mock('../../backend/scrambler/scrambler', () => {
  let times = 0;
  return { scrambleForSession: (pin: string) => `~${pin}~${times++}` };
});

/** What the script tells: what it saw, with the notes on the device at that moment. */
const told: unknown[] = [];
const notes = new MemoryJsonStore();
const countNotes = async () => ((await notes.read(NOTES)) as unknown[] | undefined)?.length ?? 0;
const tell = async ([what]: unknown[]) => told.push([what, await countNotes()]);
const said: unknown[] = [];
const say = word(([what]) => said.push(what));
const showReceipt = word(() => {
  throw new TypeError('A receipt needs its "total"');
});
for (const [name, native] of Object.entries({ ...pinBuiltins, ...valueBuiltins, tell, say, showReceipt })) {
  registerBuiltin(name, native);
}
connectScriptHost({ runFailed: clearUp });

const call = vi.fn();
const coverBalances = vi.fn();
const explain = async ({ text = '' }: Refusal) => new ApiError(text, 400, /CODE:(\w+)/.exec(text)?.[1]);

beforeEach(async () => {
  vi.resetAllMocks();
  told.length = 0;
  said.length = 0;
  await signedInStore();
  const uid = {
    id: 'app',
    secret: 's',
    alphabet: [...Array(64).keys()].map((i) => String.fromCharCode(48 + i)).join(''),
  };
  container
    .bind(AppConfig, () => new AppConfig({ baseUrl: '', apiUrl: '', uid }))
    .bind(ApiClient, () =>
      Object.assign(fakeBackend({ '/encrypt-pin': { encodedPin: `x${randomUuid()}` } }).api, { explain }),
    )
    .bind(BrowserJsonStore, () => notes as unknown as BrowserJsonStore)
    .bind(DeviceVault, () => fakeVault)
    .bind(PlatformClient, () => ({ call }) as unknown as PlatformClient)
    .bind(SettingsStore, () => ({ currentLanguage: 'fr' }) as SettingsStore)
    .bind(TariffService, () => ({ renew: () => {} }) as unknown as TariffService)
    .bind(
      TelcoAccount,
      () => ({ coverBalance: () => {}, refreshMainBalance: async () => 5 }) as unknown as TelcoAccount,
    )
    .bind(WalletService, () => ({ coverBalances, refreshNow: async () => {} }) as unknown as WalletService);
  vi.mocked(askPin).mockResolvedValue('2468');
});

/** Nothing leaves the phone, until `connect`. */
registerBuiltin('cut', () => vi.stubGlobal('navigator', { onLine: false }));
registerBuiltin('connect', () => vi.unstubAllGlobals());

const dialogs = () =>
  [showSuccessDialog, showErrorDialog, showUnderWayDialog].flatMap((dialog) =>
    vi.mocked(dialog).mock.calls.map(([text]) => text),
  );

function openPage(ground?: Ground): ScriptContext {
  const page = { code: 'TEST', name: 'Test', version: '1', build: 1 };
  return ScriptContext.forPage(makePageData(readMiniService(page), { ground }));
}

const runs = (script: string, ground?: Ground) => runTap(openPage(ground), script);

/** A page that the customer may leave. */
const groundIn = (isInSight: Signal<boolean>) =>
  ({
    get isInSight() {
      return isInSight.value;
    },
    act: (run: () => unknown) => run(),
  }) as Ground;

const answers = (answer: object) =>
  call.mockImplementation(async () => toScript({ httpCode: 200, statusCode: 200, ...answer }));

it.each([
  'getPin()[2]',
  "getPin('PIN', false, true)[0]",
  "getPinWithEm('PIN', true)[0]",
  "__secure__(getPin('PIN', false, true)[0])",
])('takes care of what is sent with %s', async (pin) => {
  let whileSending: unknown;
  call.mockImplementation(async () => {
    whileSending = [isPaymentSent.peek(), await countNotes()];
    return toScript({ httpCode: 200, status: 'OK' });
  });
  await runs(`pin = ${pin}; apiCall('shop.find', {}); apiCall('shop.pay', {pin: pin}, {})`);
  expect(whileSending).toEqual([true, 1]);
  // From then on the page may leave.
  await vi.waitFor(() => expect(isPaymentSent.peek()).toBe(false));
  expect(await countNotes()).toBe(0);
});

it.each([
  ['until the payment has ended', '2468', 'look(); send(); look()', [true, true, true]],
  ['until the customer gives up', null, 'look()', [true, false]],
  ['unless the script first leads elsewhere', '2468', 'look(); lead()', [true, true, false]],
  ['until the script has ended without a payment', '2468', '', [true]],
])('nothing opens by itself from the PIN pad on, %s', async (_case, pin, rest, expected) => {
  const held: boolean[] = [];
  const look = () => void held.push(isPaymentUnderWay.peek());
  vi.mocked(askPin).mockImplementation(async () => {
    look();
    return pin;
  });
  registerBuiltin('look', look);
  registerBuiltin('lead', leading(look));
  answers({ status: 'OK' });
  await runs(`pin = getPin()[2]; ${rest.replace('send()', "apiCall('shop.pay', {pin: pin})")}`);
  expect(held).toEqual(expected);
  expect(isPaymentUnderWay.peek()).toBe(false);
});

it.each([
  ['a yes', { status: 'OK' }, 'sent', null, 0],
  [
    'a yes in other letters, with a code for the meter',
    { status: 'ok', body: { code: '4417' } },
    'sent',
    null,
    0,
  ],
  ['a yes in the number alone', { status: null, body: { code: '4417' } }, 'sent', null, 0],
  [
    'a no that its function hands on',
    { status: 'OK', message: 'Success', body: { status: 'KO', message: 'Solde insuffisant' } },
    'refused',
    'Solde insuffisant',
    0,
  ],
  ['the same in words', { status: 'OK', body: 'CODE:SPENT;MESSAGE:Trop tard' }, 'refused', 'Trop tard', 0],
  [
    'an error',
    { status: 'OK', body: { code: 'NO_MONEY', message: 'Solde insuffisant' } },
    'unknown',
    null,
    1,
  ],
  ['a word that nobody knows', { status: 'PENDING', body: { code: '4417' } }, 'unknown', null, 1],
  ['a code for the customer', { status: 'PENDING', message: 'À montrer : CODE: 7788' }, 'unknown', null, 1],
  ['a platform that has stopped waiting', { status: 'FAILED', statusCode: 408 }, 'unknown', null, 1],
  [
    'a no',
    { status: 'FAILED', statusCode: 400, message: 'Trop tard : demain.', body: { code: 'LATE' } },
    'refused',
    'Trop tard : demain.',
    0,
  ],
  [
    'the back end’s own no',
    { status: 'FAILED', message: 'CODE:LATE;MESSAGE:Trop tard' },
    'refused',
    'Trop tard',
    0,
  ],
  [
    'a blocked account, which has been told',
    { status: 'FAILED', body: { code: 'USER_BLOCKED' } },
    'refused',
    null,
    0,
  ],
  ['a gateway’s words', { status: 'FAILED', message: 'Endpoint request timed out' }, 'unknown', null, 1],
  ['a yes from a gateway that has lost it', { status: 'OK', statusCode: 504 }, 'unknown', null, 1],
  ['no answer', { httpCode: undefined, status: 'FAILED', statusCode: 0 }, 'unknown', null, 1],
])(
  '%s: the script knows, and the device as long as it has to',
  async (_case, answer, outcome, reason, noted) => {
    answers(answer);
    await runs(
      "answer = apiCall('shop.pay', {pin: getPin()[2]}); tell([answer['outcome'], answer['reason']])",
    );
    expect(told).toEqual([[[outcome, reason], noted]]);
    expect(coverBalances).toHaveBeenCalledTimes(outcome === 'refused' ? 0 : 1);
    expect(await countNotes()).toBe(0);
  },
);

it('tells a partner’s reason, and not the app’s own word for something of the same name as its code', async () => {
  setTexts({ AMOUNT: 'Montant' });
  answers({ status: 'FAILED', statusCode: 400, message: 'Trop pour ce mois.', body: { code: 'AMOUNT' } });
  await runs("tell(apiCall('shop.pay', {pin: getPin()[2]})['reason'])");
  expect(told).toEqual([['Trop pour ce mois.', 0]]);
  setTexts({});
});

it('asks for the PIN with a warning after a wrong one, and leaves no note of several calls', async () => {
  answers({ status: 'FAILED', body: { code: 'INVALID_PIN' } });
  const pay = "apiCall('shop.look', {pin: getPin()[2]}); apiCall('shop.pay', {pin: getPin()[2]})";
  await runs(`${pay}; tell('end')`);
  expect(vi.mocked(askPin).mock.calls.map(([options]) => options?.message)).toEqual([undefined, 'WRONG_PIN']);
  answers({ status: 'OK' });
  await runs(pay);
  expect(call).toHaveBeenCalledTimes(4);
  expect(await countNotes()).toBe(0);
});

it('sends a wrong PIN once, however often the script tries: three would block the account', async () => {
  answers({ status: 'FAILED', body: { code: 'INVALID_PIN' } });
  await runs(`pin = getPin()[2]; ${ASK}; answer = ${BUY}; tell(answer['outcome'])`);
  expect([call.mock.calls.length, told]).toEqual([1, [['refused', 0]]]);
});

it.each([
  ['a yes', { status: 'OK' }, '', ['SCREENS.PAID']],
  ['a yes that it has told', { status: 'OK' }, 'say();', []],
  [
    'a no',
    { status: 'FAILED', statusCode: 400, body: { code: 'LATE' } },
    '',
    ['PAYMENT.REFUSED\nPAYMENT.MONEY_STAYED'],
  ],
  ['no answer', { httpCode: undefined, status: 'FAILED' }, '', ['SCREENS.PAYMENT_OPEN']],
])('a script that fails after %s leaves nobody in doubt', async (_case, answer, word, said) => {
  answers(answer);
  await runs(`apiCall('shop.pay', {pin: getPin()[2]}); ${word} null - 5`);
  expect(dialogs()).toEqual(said);
});

const LOST = { httpCode: undefined, status: 'FAILED' };
const REFUSED = { status: 'FAILED', statusCode: 400, message: 'Trop tard.' };
const REFUSAL = 'Trop tard.\nPAYMENT.MONEY_STAYED';

it.each([
  ['a yes, which may stand on its page,', { status: 'OK' }, '', []],
  ['a yes whose receipt can’t be drawn', { status: 'OK' }, 'showReceipt()', ['SCREENS.PAID']],
  ['a yes that it tells in another way then', { status: 'OK' }, 'showReceipt(); say()', []],
  ['no answer', LOST, '', ['SCREENS.PAYMENT_OPEN']],
  [
    'no answer, and a yes to its next question,',
    LOST,
    "again(); apiCall('shop.find', {pin: pin})",
    ['SCREENS.PAYMENT_OPEN'],
  ],
  ['no answer, which it has looked up and told,', LOST, "if (answer['outcome'] == 'unknown') say()", []],
  [
    'no answer, which it takes for a no,',
    LOST,
    "say('Refused'); say('Refused'); say('Refused')",
    ['SCREENS.PAYMENT_OPEN'],
  ],
  ['a no, while it knows only a yes,', REFUSED, "if (answer['status'] == 'OK') say('Paid')", [REFUSAL]],
  ['a no that it tells', REFUSED, 'say()', []],
  ['a no whose reason it has read', REFUSED, "stateSet('problem', answer['reason'])", []],
  ['a no, and leads on,', REFUSED, 'lead()', []],
])('a script that ends as usual after %s leaves nobody in doubt', async (_case, answer, rest, expected) => {
  answers(answer);
  registerBuiltin('again', () => answers({ status: 'OK' }));
  registerBuiltin(
    'lead',
    leading(() => {}),
  );
  await runs(`pin = getPin()[2]; answer = apiCall('shop.pay', {pin: pin}); ${rest}`);
  expect(dialogs()).toEqual(expected);
  expect(said).not.toContain('Refused');
});

it.each([
  ['is left out while the script takes it for a no', '', []],
  ['is shown once the script knows', "if (answer['outcome'] == 'unknown') say('Open')", ['Open']],
])('with the customer on another page, a word on what nobody knows %s', async (_case, rest, words) => {
  answers(LOST);
  const elsewhere = { isInSight: false, act: (run: () => unknown) => run() } as Ground;
  await runs(`answer = apiCall('shop.pay', {pin: getPin()[2]}); say('Refused'); ${rest}`, elsewhere);
  expect(said).toEqual(words);
  expect(dialogs()).toEqual(['SCREENS.PAYMENT_OPEN']);
});

const BUY = "apiCall('shop.pay', {pin: pin})";
const ASK = "apiCall('shop.find', {pin: pin})";

it.each([
  ['a yes, and no answer to a question', `answer = ${BUY}; lose(); ${ASK}`, ['Paid'], ['SCREENS.OTHER_OPEN']],
  [
    'no answer to a question, and a yes',
    `lose(); ${ASK}; again(); answer = ${BUY}`,
    ['Paid'],
    ['SCREENS.OTHER_OPEN'],
  ],
  ['a yes to a question, and no answer', `${ASK}; lose(); answer = ${BUY}`, [], ['SCREENS.PAYMENT_OPEN']],
  [
    'no answer, and a yes to a question',
    `lose(); answer = ${BUY}; again(); ${ASK}`,
    [],
    ['SCREENS.PAYMENT_OPEN'],
  ],
])('after %s the customer hears of each what is known', async (_case, calls, words, expected) => {
  answers({ status: 'OK' });
  registerBuiltin('again', () => answers({ status: 'OK' }));
  registerBuiltin('lose', () => answers(LOST));
  await runs(`pin = getPin()[2]; ${calls}; say(if (answer['status'] == 'OK') 'Paid' else 'Refused')`);
  expect(said).toEqual(words);
  expect(dialogs()).toEqual(expected);
  expect(isPaymentUnderWay.peek()).toBe(false);
  expect(await countNotes()).toBe(0);
});

const PENDING = { status: 'PENDING' };
const BOTH = "pins = getPinWithEm('PIN', true); apiCall('shop.pay', {own: pins[0], pin: pins[2]})";

it.each([
  ['once more after a lost answer', LOST, `${BUY}; ${BUY}`, 1],
  ['with the PIN typed anew', LOST, `${BUY}; pin = getPin()[2]; ${BUY}`, 1],
  ['with two forms of a PIN typed anew', LOST, `${BOTH}; ${BOTH}`, 1],
  ['after a gateway has lost the platform', { ...LOST, httpCode: 504 }, `${BUY}; ${BUY}`, 1],
  ['after the platform has lost another', { status: 'FAILED', statusCode: 504 }, `${BUY}; ${BUY}`, 1],
  ['with a try between that finds no network', LOST, `${BUY}; cut(); ${BUY}; connect(); ${BUY}`, 1],
  ['for another sum', LOST, `${BUY}; apiCall('shop.pay', {pin: pin, amount: 5})`, 2],
  ['once more after an answer', PENDING, `${BUY}; ${BUY}`, 2],
  ['once more after a yes', { status: 'OK' }, `${BUY}; ${BUY}`, 2],
  ['twice at once', LOST, `[${BUY}, ${BUY}]`, 2],
])('what a script sends %s is the same payment only where it may have gone unheard', async (...row) => {
  const [, answer, calls, payments] = row;
  answers(answer);
  await runs(`pin = getPin()[2]; ${calls}`);
  const ids = call.mock.calls.map(([, , , { id }]) => id);
  expect([ids.length, new Set(ids).size]).toEqual([2, payments]);
});

it('a second try that finds no network tells nothing of the first one', async () => {
  answers(LOST);
  await runs(`pin = getPin()[2]; ${BUY}; cut(); answer = ${BUY}; connect(); tell(answer['outcome'])`);
  expect([told, dialogs()]).toEqual([[['unknown', 1]], ['SCREENS.PAYMENT_OPEN']]);
});

it.each([
  ['nobody knows', LOST, '', 1],
  ['nobody knows, unless the PIN is typed anew', LOST, 'pin = getPin()[2];', 2],
  ['nothing was paid', REFUSED, '', 1],
])('once the customer has read from the app that %s, the same tap pays no more', async (...row) => {
  const [, answer, between, payments] = row;
  answers(answer);
  const isInSight = signal(true);
  registerBuiltin('leave', async () => {
    isInSight.value = false;
    await vi.waitFor(() => expect(isPaymentUnderWay.peek()).toBe(false), 3000);
  });
  await runs(`pin = getPin()[2]; ${BUY}; leave(); ${between} ${BUY}`, groundIn(isInSight));
  expect([call.mock.calls.length, dialogs()[0]]).toEqual([
    payments,
    answer === LOST ? 'SCREENS.PAYMENT_OPEN' : REFUSAL,
  ]);
});

it('whoever has come back to the page reads that the same tap sends nothing more', async () => {
  answers(REFUSED);
  const isInSight = signal(true);
  registerBuiltin('leaveAndReturn', async () => {
    isInSight.value = false;
    await vi.waitFor(() => expect(isPaymentUnderWay.peek()).toBe(false), 3000);
    isInSight.value = true;
  });
  await runs(`pin = getPin()[2]; ${BUY}; leaveAndReturn(); ${BUY}`, groundIn(isInSight));
  expect([call.mock.calls.length, dialogs()]).toEqual([1, [REFUSAL, 'SCREENS.NOTHING_MORE']]);
});

it('a yes to the second try answers the first one, too', async () => {
  answers(LOST);
  registerBuiltin('again', () => answers({ status: 'OK' }));
  await runs(`pin = getPin()[2]; ${BUY}; again(); ${BUY}; tell('Paid')`);
  expect([told, dialogs()]).toEqual([[['Paid', 0]], []]);
});

it.each([
  ['waits for nobody on a free road', false, 1, ['SCREENS.PAID']],
  ['is not sent during another one, and the customer reads so afterwards', true, 0, ['SCREENS.NOT_SENT']],
])('a payment whose customer has left the page %s', async (_case, isRoadTaken, sent, words) => {
  const isInSight = signal(true);
  let goOn = () => {};
  registerBuiltin('look', () => new Promise<void>((resolve) => (goOn = resolve)));
  answers({ status: 'OK' });
  const again = `if (answer['status'] != 'OK') ${BUY}`;
  const run = runs(`pin = getPin()[2]; look(); answer = ${BUY}; ${again}`, groundIn(isInSight));
  await vi.waitFor(() => expect(isPaymentUnderWay.peek()).toBe(true));
  isInSight.value = false;
  await vi.waitFor(() => expect(isPaymentUnderWay.peek()).toBe(false));
  isPaymentUnderWay.value = isRoadTaken;
  goOn();
  if (isRoadTaken) {
    await new Promise((resolve) => setTimeout(resolve, 20));
    expect(dialogs()).toEqual([]);
    isPaymentUnderWay.value = false;
  }
  await run;
  expect([call.mock.calls.length, dialogs()]).toEqual([sent, words]);
});

const PIN = "stateSet('pin', getPin()[2])";
const SEND = "apiCall('shop.pay', {pin: stateGet('pin')})";
const PAY = `tell(${SEND}['outcome'])`;

it.each([
  ['the one before was refused', { status: 'FAILED', body: { code: 'INVALID_PIN' } }],
  ['the app has told that nobody knows the end', LOST],
])('a PIN that a sheet of the script asks for pays after %s', async (_case, answer) => {
  registerBuiltin('sheet', () => runTap(page, PIN));
  registerBuiltin('again', () => answers({ status: 'OK' }));
  const page = openPage();
  answers(answer);
  await runTap(page, `sheet(); ${SEND}; say(); again(); sheet(); ${PAY}`);
  expect(told.at(-1)).toEqual(['sent', 0]);
});

it('a wrong PIN whose answer was lost answers for no other', async () => {
  vi.mocked(askPin).mockResolvedValueOnce('1111');
  answers(LOST);
  await runs(`pin = getPin()[2]; ${BUY}; pin = getPin()[2]; ${BUY}; ${BUY}`);
  const [wrong, right, again] = call.mock.calls.map(([, , , { id }]) => id);
  expect([wrong === right, right === again]).toEqual([false, true]);
});

it('what a script has sent is told although it has failed meanwhile, and the next payment may begin', async () => {
  let answer = (_answer: unknown) => {};
  call.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  await runs(`pin = getPin()[2]; [${BUY}, null - 5]`);
  answer(toScript({ httpCode: 200, statusCode: 200, status: 'OK' }));
  await vi.waitFor(() => expect(dialogs()).toEqual(['SCREENS.PAID']), 3000);
  expect(isPaymentUnderWay.peek()).toBe(false);
});

it.each([
  ['while another tap is under way', (page: ScriptContext) => runTap(page, `${PIN}; pause(); ${PAY}`)],
  [
    'with a PIN that another tap has asked for',
    async (page: ScriptContext) => {
      await runTap(page, PIN);
      await runTap(page, PAY);
    },
  ],
  ['from a field', (page: ScriptContext) => runScriptSafelyAsync(`${PIN}; ${PAY}`, page)],
])('a payment gets its care %s', async (_case, pay) => {
  answers({ status: 'OK' });
  const page = openPage();
  registerBuiltin('hang', () => new Promise(() => {}));
  registerBuiltin('pause', () => void runTap(openPage(), 'hang()'));
  await pay(page);
  expect(told).toEqual([['sent', 0]]);
  await vi.waitFor(() => expect(isPaymentUnderWay.peek()).toBe(false), 3000);
});

it.each([
  ['stays as it is after a yes', { status: 'OK' }, 0],
  ['is emptied where nobody knows the end', LOST, 1],
])('a form that has paid %s', async (_case, answer, times) => {
  answers(answer);
  const page = openPage();
  const reset = vi.fn();
  page.data.forms.set('trip', { fields: new Map(), read: () => new Map(), reset });
  await runTap(page, `${PIN}; ${PAY}`);
  expect(reset).toHaveBeenCalledTimes(times);
});

it.each([
  ['while it waits for the answer: it is told', true, ['SCREENS.PAID']],
  ['afterwards', false, []],
])('other payments wait no longer once the customer has left the page, %s', async (_case, isEarly, said) => {
  const isInSight = signal(!isEarly);
  registerBuiltin('wait', () => new Promise(() => {}));
  answers({ status: 'OK' });
  void runs("apiCall('shop.pay', {pin: getPin()[2]}); wait()", groundIn(isInSight));
  await vi.waitFor(() => expect(call).toHaveBeenCalled());
  expect(isPaymentUnderWay.peek()).toBe(true);
  isInSight.value = false;
  await vi.waitFor(() => expect(isPaymentUnderWay.peek()).toBe(false), 5000);
  expect(dialogs()).toEqual(said);
});

it('sends nothing without a connection', async () => {
  vi.stubGlobal('navigator', { onLine: false });
  await runs("tell(apiCall('shop.pay', {pin: getPin()[2]})['outcome'])");
  vi.unstubAllGlobals();
  expect(told).toEqual([['refused', 0]]);
  expect(call).not.toHaveBeenCalled();
});
