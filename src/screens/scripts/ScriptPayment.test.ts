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
import {
  connectScriptHost,
  endService,
  type Interpreter,
  registerBuiltin,
  runScriptSafelyAsync,
  type ScriptNative,
  toScript,
} from '../../script';
import { askPin } from '../../session/pin/askPin';
import { fakeBackend } from '../../testing/fakeBackend';
import { fakeVault } from '../../testing/fakeVault';
import { signedInStore } from '../../testing/signedInStore';
import { showChoiceDialog } from '../../widgets/dialogs/showChoiceDialog';
import { showErrorDialog } from '../../widgets/dialogs/showErrorDialog';
import { showPleaseWait, whileWaiting } from '../../widgets/wait/showPleaseWait';
import { clearUp } from '../builtins/clearUp';
import { navigationBuiltins } from '../builtins/navigationBuiltins';
import { pinBuiltins } from '../builtins/pinBuiltins';
import { valueBuiltins } from '../builtins/valueBuiltins';
import { noteWaitCard } from '../builtins/waitCards';
import { readMiniService } from '../services/MiniServiceRecord';
import { PlatformClient } from '../services/PlatformClient';
import type { Ground } from './Ground';
import { leading, word } from './inFront';
import { makePageData, ScriptContext } from './ScriptContext';
import { endPayment, noteReader, runTap } from './taps';

vi.mock('../../platform/frames', () => ({ afterFrame: (run: () => void) => run() }));
vi.mock('../../session/pin/askPin');
vi.mock('../../widgets/dialogs/showChoiceDialog');
vi.mock('../../widgets/dialogs/showErrorDialog');
vi.mock('../../widgets/wait/showPleaseWait');
vi.mock('../../backend/scrambler/scrambler', () => {
  let times = 0;
  return { scrambleForSession: (pin: string) => `~${pin}~${times++}` };
});

const notes = new MemoryJsonStore();
const countNotes = async () => ((await notes.read(NOTES)) as unknown[] | undefined)?.length ?? 0;

/** What the customer reads, of the script and of the app. */
const read: unknown[] = [];
const say = word(([what]) => read.push(what));
const showReceipt = word(() => {
  throw new TypeError('A receipt needs its "total"');
});
const lead = leading(() => null);
/** What holds while the script runs: nobody else may pay, the page may not leave, and the notes on the device. */
const held: unknown[] = [];
const look = async () => void held.push([isPaymentUnderWay.peek(), isPaymentSent.peek(), await countNotes()]);

const waitCard = { result: new Promise<undefined>(() => {}), isOpen: true, close: vi.fn() };

let isInSight = true;
const leave = () => {
  isInSight = false;
};
const ground = {
  get isInSight() {
    return isInSight;
  },
  act: (run: () => unknown) => run(),
  leave: async () => {},
} as Ground;

const call = vi.fn();
const answers = (answer: object) =>
  call.mockImplementation(async () => toScript({ httpCode: 200, statusCode: 200, ...answer }));
const YES = { status: 'OK' };
const NO = { status: 'FAILED', statusCode: 400, message: 'Trop tard.' };
const PENDING = { status: 'PENDING' };
const WRONG_PIN = { status: 'FAILED', body: { code: 'INVALID_PIN' } };
const LOST = { httpCode: undefined, status: 'FAILED', statusCode: 0 };

const natives = {
  ...pinBuiltins,
  ...valueBuiltins,
  say,
  showReceipt,
  lead,
  look,
  leave,
  back: navigationBuiltins.back,
  find: () => answers(YES),
  card: (_: unknown, interpreter: Interpreter) => noteWaitCard(interpreter, waitCard),
};
for (const [name, native] of Object.entries(natives)) registerBuiltin(name, native as ScriptNative);
connectScriptHost({ runFailed: clearUp, runEnded: endPayment });

const coverBalances = vi.fn();
const explain = async ({ text = '' }: Refusal) => new ApiError(text, 400, /CODE:(\w+)/.exec(text)?.[1]);

beforeEach(async () => {
  vi.resetAllMocks();
  read.length = 0;
  held.length = 0;
  isInSight = true;
  endService();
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
  vi.mocked(whileWaiting).mockImplementation((work) => work());
  vi.mocked(showPleaseWait).mockReturnValue(waitCard);
  vi.mocked(showErrorDialog).mockImplementation(async (text) => read.push(text) < 0);
  vi.mocked(showChoiceDialog).mockImplementation(async ({ message }) => read.push(message) > 0);
});

function openPage(): ScriptContext {
  const page = { code: 'TEST', name: 'Test', version: '1', build: 1 };
  return ScriptContext.forPage(makePageData(readMiniService(page), { ground }));
}

const PIN = 'pin = getPin()[2]';
const PAY = "answer = apiCall('shop.pay', {pin: pin})";
const END = "say(answer['outcome'])";
const tap = (script: string, page = openPage()) => runTap(page, script);
/** As a list does. */
const load = (script: string) => {
  const { interpreter, asyncInterpreter } = openPage();
  noteReader(asyncInterpreter);
  return runScriptSafelyAsync(script, { interpreter, asyncInterpreter });
};

it.each([
  ['goes out only while its customer is there', YES, `leave(); ${PAY}; say('Paid')`, 0, ['SCREENS.NOT_SENT']],
  ['ends its script if no answer comes', LOST, `${PAY}; ${PAY}; say('Refused')`, 1, ['SCREENS.NO_ANSWER']],
  [
    'ends its script if a gateway has lost it',
    { ...LOST, httpCode: 504 },
    `${PAY}; ${END}`,
    1,
    ['SCREENS.NO_ANSWER'],
  ],
  [
    'ends its script if the platform has lost it',
    { status: 'FAILED', statusCode: 408 },
    `${PAY}; ${END}`,
    1,
    ['SCREENS.NO_ANSWER'],
  ],
  ['leaves a yes to its script', YES, `${PAY}; ${END}`, 1, ['sent']],
  ['leaves a no to its script', NO, `${PAY}; ${END}`, 1, ['refused']],
  ['leaves what is neither to its script', PENDING, `${PAY}; ${END}; ${PAY}`, 2, ['unknown']],
  ['leaves it to its script to say nothing', NO, PAY, 1, []],
  ['is told of if its script fails before that does', YES, `${PAY}; null - 5`, 1, ['SCREENS.BROKE_OFF']],
  ['is told of if its receipt can’t be shown', YES, `${PAY}; showReceipt()`, 1, ['SCREENS.BROKE_OFF']],
  ['is told of once', YES, `${PAY}; ${END}; null - 5`, 1, ['sent', 'SCREENS.FAILED']],
  ['goes out once if that is wrong', WRONG_PIN, `${PAY}; find(); ${PAY}; ${END}`, 1, ['refused']],
  [
    'goes out again once that is typed anew',
    WRONG_PIN,
    `${PAY}; find(); ${PIN}; ${PAY}; ${END}`,
    2,
    ['sent'],
  ],
  [
    'waits for the first one, which may show that it is wrong',
    WRONG_PIN,
    `[${PAY}, ${PAY}, ${PAY}]; ${END}`,
    1,
    ['refused'],
  ],
  ['waits for no other than the first one', YES, `[${PAY}, ${PAY}, ${PAY}]; ${END}`, 3, ['sent']],
])('a call with the PIN %s', async (_rule, answer, script, sent, words) => {
  answers(answer);
  await tap(`${PIN}; ${script}`);
  expect([call.mock.calls.length, read]).toEqual([sent, words]);
  expect([isPaymentUnderWay.peek(), isPaymentSent.peek()]).toEqual([false, false]);
  await vi.waitFor(async () => expect(await countNotes()).toBe(0));
});

it('a call with the PIN is not sent during another payment, and its customer reads so afterwards', async () => {
  registerBuiltin('payElsewhere', () => {
    isPaymentUnderWay.value = true;
  });
  const script = `${PIN}; payElsewhere(); ${PAY}; ${END}`;
  const run = tap(script);
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(read).toEqual([]);
  isPaymentUnderWay.value = false;
  await run;
  expect([call.mock.calls.length, read]).toEqual([0, ['SCREENS.NOT_SENT']]);

  // That of a list goes out beside it, and leaves it its turn.
  answers(YES);
  await load(script);
  expect([read.at(-1), isPaymentUnderWay.peek()]).toEqual(['sent', true]);
  isPaymentUnderWay.value = false;
});

it.each([
  'getPin()[2]',
  "getPin('PIN', false, true)[0]",
  "getPinWithEm('PIN', true)[0]",
  "__secure__(getPin('PIN', false, true)[0])",
])('nobody pays anything else, and the page stays, while %s is on its way', async (pin) => {
  call.mockImplementation(async () => {
    await look();
    return toScript({ httpCode: 200, status: 'OK' });
  });
  await tap(`pin = ${pin}; apiCall('shop.find', {}); ${PAY}`);
  expect(held).toEqual([
    [false, false, 0],
    [true, true, 1],
  ]);
});

it.each([
  ['has said something', 'say()'],
  ['leads elsewhere', 'lead()'],
])('nothing opens by itself, and nobody pays anything else, until the script %s', async (_case, word) => {
  answers(YES);
  await tap(`${PIN}; ${PAY}; look(); ${word}; look()`);
  expect(held).toEqual([
    [true, true, 1],
    [false, false, 0],
  ]);
});

it('a choice that asks for the PIN itself holds its page like a tap, and lets go at its end', async () => {
  answers(YES);
  await runScriptSafelyAsync(`${PIN}; ${PAY}; look(); say(); look()`, openPage());
  await runScriptSafelyAsync(`${PIN}; ${PAY}`, openPage());
  expect(held).toEqual([
    [true, true, 1],
    [false, false, 0],
  ]);
  expect([isPaymentUnderWay.peek(), isPaymentSent.peek()]).toEqual([false, false]);
});

it('a list that asks for the PIN alarms nobody who is about to pay, or has gone on, and takes no turn', async () => {
  answers(YES);
  const script = `${PIN}; ${PAY}; look(); null - 5`;
  registerBuiltin('load', () => load(script));
  await tap(`${PIN}; load()`);
  leave();
  await load(script);
  expect([call.mock.calls.length, read]).toEqual([2, []]);
  expect(held).toEqual(Array(2).fill([false, false, 0]));

  // A choice may pay: what its customer has left is not sent.
  await runScriptSafelyAsync(script, openPage());
  expect([call.mock.calls.length, read]).toEqual([2, ['SCREENS.NOT_SENT']]);
});

it.each([
  ['ends', 'null'],
  ['fails', 'null - 5'],
  ['loads something with a PIN', "apiCall('shop.find', {pin: stateGet('pin')})"],
])('another script of the page that %s neither holds up nor lets go whoever pays', async (_case, other) => {
  answers(YES);
  registerBuiltin('meanwhile', () => runScriptSafelyAsync(other, page));
  const page = openPage();
  const pay = `${PIN}; stateSet('pin', pin); ${PAY}; meanwhile(); look(); ${END}`;
  await tap(pay, page);
  await runScriptSafelyAsync(pay, page);
  expect(read).toEqual(['sent', 'sent']);
  expect(held).toEqual(Array(2).fill([true, true, 1]));
});

it('what a script has said while the phone lay aside counts as told once somebody looks', async () => {
  const app = Object.assign(new EventTarget(), { visibilityState: 'hidden' });
  vi.stubGlobal('document', app);
  answers(YES);
  await tap(`${PIN}; ${PAY}; ${END}`);
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect([read, await countNotes()]).toEqual([['sent'], 1]);
  Object.assign(app, { visibilityState: 'visible' }).dispatchEvent(new Event('visibilitychange'));
  await vi.waitFor(async () => expect(await countNotes()).toBe(0));
  vi.unstubAllGlobals();
});

it('a script that has closed its page lets others pay, and still has its word', async () => {
  answers(YES);
  await tap(`${PIN}; ${PAY}; back(); look(); say(); look()`);
  expect(held).toEqual([
    [false, true, 0],
    [false, false, 0],
  ]);
});

it('a wait card covers the page until something is said: the script’s own, where it has opened one', async () => {
  answers(YES);
  const closed: number[] = [];
  registerBuiltin('countClosed', () => void closed.push(waitCard.close.mock.calls.length));
  await tap(`${PIN}; ${PAY}; countClosed(); say(); countClosed()`);
  expect(closed).toEqual([0, 1]);
  vi.mocked(showPleaseWait).mockClear();
  await tap(`${PIN}; card(); ${PAY}`);
  expect(showPleaseWait).not.toHaveBeenCalled();
  await tap(`${PIN}; ${PAY}`);
  expect(showPleaseWait).toHaveBeenCalledOnce();
});

it('the page stays until its customer has read that no answer has come', async () => {
  answers(LOST);
  vi.mocked(showErrorDialog).mockImplementation(async () => (await look()) !== undefined);
  await tap(`${PIN}; ${PAY}`);
  expect(held).toEqual([[true, true, 1]]);
});

it('a wrong PIN is known on every page, and to the next PIN pad', async () => {
  answers(WRONG_PIN);
  const page = openPage();
  await tap("stateSet('pin', getPin()[2])", page);
  const pay = "say(apiCall('shop.pay', {pin: stateGet('pin')})['outcome'])";
  await tap(pay, page);
  await tap(pay, page);
  await runScriptSafelyAsync(pay, page);
  expect([call.mock.calls.length, read]).toEqual([1, ['refused', 'refused', 'refused']]);
  await tap('getPin()');
  expect(vi.mocked(askPin).mock.calls.map(([options]) => options?.message)).toEqual([undefined, 'WRONG_PIN']);
});

it('what no tap has begun holds nobody up, and is told of once if it gets no answer', async () => {
  call.mockImplementation(async () => {
    await look();
    return toScript(LOST);
  });
  let close = () => {};
  vi.mocked(showErrorDialog).mockImplementation((text) => {
    read.push(text);
    return new Promise((resolve) => (close = () => resolve(false)));
  });
  const page = openPage();
  for (const pin of ['1111', '2222', '3333']) {
    vi.mocked(askPin).mockResolvedValueOnce(pin);
    await tap(`stateSet('${pin}', getPin()[2])`, page);
  }
  const lists = ['1111', '2222', '3333'].map((pin) =>
    runScriptSafelyAsync(`apiCall('shop.find', {pin: stateGet('${pin}')}); say('Here')`, page),
  );
  await vi.waitFor(() => expect(held).toHaveLength(3));
  await new Promise((resolve) => setTimeout(resolve, 20));
  close();
  await Promise.all(lists);
  expect(read).toEqual(['SCREENS.NO_ANSWER']);
  expect(held).toEqual(Array(3).fill([false, false, 0]));
});

it.each([
  ['a yes', YES, 'sent', null],
  [
    'a yes in other letters, with a code for the meter',
    { status: 'ok', body: { code: '4417' } },
    'sent',
    null,
  ],
  ['a yes in the number alone', { status: null, body: { code: '4417' } }, 'sent', null],
  [
    'a yes with a code and a wish',
    { ...YES, body: { code: 'KXQTRF', message: 'Bon voyage !' } },
    'sent',
    null,
  ],
  [
    'a no that its function hands on',
    { status: 'OK', message: 'Success', body: { status: 'KO', message: 'Solde insuffisant' } },
    'refused',
    'Solde insuffisant',
  ],
  [
    'a failure that its function hands on',
    { status: 'OK', body: { success: false, error: 'INSUFFICIENT_FUNDS' } },
    'unknown',
    null,
  ],
  ['the same in words', { status: 'OK', body: 'CODE:SPENT;MESSAGE:Trop tard' }, 'refused', 'Trop tard'],
  ['a word that nobody knows', { ...PENDING, body: { code: '4417' } }, 'unknown', null],
  ['a code for the customer', { ...PENDING, message: 'À montrer : CODE: 7788' }, 'unknown', null],
  ['a no', { ...NO, body: { code: 'LATE' } }, 'refused', 'Trop tard.'],
  [
    'the back end’s own no',
    { status: 'FAILED', message: 'CODE:LATE;MESSAGE:Trop tard' },
    'refused',
    'Trop tard',
  ],
  [
    'a blocked account, which has been told',
    { status: 'FAILED', body: { code: 'USER_BLOCKED' } },
    'refused',
    null,
  ],
  ['a gateway’s words', { status: 'FAILED', message: 'Endpoint request timed out' }, 'unknown', null],
])('after %s the script knows the outcome, and the reason of a refusal', async (...row) => {
  const [, answer, outcome, reason] = row;
  answers(answer);
  await tap(`${PIN}; ${PAY}; say([answer['outcome'], answer['reason']])`);
  expect(read).toEqual([[outcome, reason]]);
  expect(coverBalances).toHaveBeenCalledTimes(outcome === 'refused' ? 0 : 1);
});

it('tells a partner’s reason, and not the app’s own word for something of the same name as its code', async () => {
  setTexts({ AMOUNT: 'Montant' });
  answers({ status: 'FAILED', statusCode: 400, message: 'Trop pour ce mois.', body: { code: 'AMOUNT' } });
  await tap(`${PIN}; ${PAY}; say(answer['reason'])`);
  expect(read).toEqual(['Trop pour ce mois.']);
  setTexts({});
});

it('what a script has sent holds nobody up for ever if it has failed meanwhile', async () => {
  let answer = (_answer: unknown) => {};
  call.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  await tap(`${PIN}; [${PAY}, null - 5]`);
  expect([read, isPaymentUnderWay.peek()]).toEqual([['SCREENS.BROKE_OFF'], true]);
  answer(toScript({ httpCode: 200, ...YES }));
  await vi.waitFor(async () =>
    expect([isPaymentUnderWay.peek(), isPaymentSent.peek(), await countNotes()]).toEqual([false, false, 0]),
  );
});

it.each([
  ['stays as it is after a yes', YES, 0],
  ['is emptied where nobody knows the end', PENDING, 1],
  ['is emptied without an answer', LOST, 1],
])('a form that has paid %s', async (_case, answer, times) => {
  answers(answer);
  const page = openPage();
  const reset = vi.fn();
  page.data.forms.set('trip', { fields: new Map(), read: () => new Map(), reset });
  await tap(`${PIN}; ${PAY}`, page);
  expect(reset).toHaveBeenCalledTimes(times);
});

it('sends nothing without a connection', async () => {
  vi.stubGlobal('navigator', { onLine: false });
  await tap(`${PIN}; ${PAY}; ${END}`);
  vi.unstubAllGlobals();
  expect([call.mock.calls.length, read]).toEqual([0, ['refused']]);
});
