import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ApiClient } from '../backend/ApiClient';
import { ApiError } from '../backend/ApiError';
import { type Outcome, sendOnce } from '../backend/sendOnce';
import { trackEvent } from '../backend/tracking';
import { container } from '../core/Container';
import { Navigator } from '../core/navigation/Navigator';
import { isPaymentUnderWay, whenPaymentIsTold } from '../core/paymentUnderWay';
import { StoreData } from '../core/StoreData';
import { pause } from '../core/values/pause';
import { WalletService } from '../money/balances/WalletService';
import { TariffService } from '../money/tariffs/TariffService';
import { TelcoAccount } from '../money/telco/TelcoAccount';
import { BrowserJsonStore } from '../platform/BrowserJsonStore';
import { DeviceVault } from '../platform/DeviceVault';
import { MemoryJsonStore } from '../platform/JsonStore';
import { askPin } from '../session/pin/askPin';
import { fakeVault } from '../testing/fakeVault';
import { signedInStore } from '../testing/signedInStore';
import { askToConfirm } from '../widgets/dialogs/askToConfirm';
import { showErrorDialog } from '../widgets/dialogs/showErrorDialog';
import { showSuccessDialog } from '../widgets/dialogs/showSuccessDialog';
import { showUnderWayDialog } from '../widgets/dialogs/showUnderWayDialog';
import { takeLastLook } from './lastLook/takeLastLook';
import { noteChosenAccount, triedAccount } from './lastLook/triedAccount';
import { NOTES } from './notes/notePayment';
import { tellLostPayments } from './notes/tellLostPayments';
import type { Order, Payer, Payment } from './Payment';
import { pay } from './pay';
import { showRecapSheet } from './receipt/showRecapSheet';

vi.mock('../backend/sendOnce', () => ({ sendOnce: vi.fn() }));
vi.mock('../backend/tracking', () => ({ trackEvent: vi.fn() }));
vi.mock('../session/pin/askPin', () => ({ askPin: vi.fn() }));
vi.mock('../widgets/dialogs/askToConfirm', () => ({ askToConfirm: vi.fn() }));
vi.mock('../widgets/dialogs/showErrorDialog', () => ({ showErrorDialog: vi.fn() }));
vi.mock('../widgets/dialogs/showUnderWayDialog', () => ({ showUnderWayDialog: vi.fn() }));
vi.mock('../widgets/dialogs/showSuccessDialog', () => ({ showSuccessDialog: vi.fn() }));
vi.mock('../widgets/wait/showPleaseWait', () => ({ whileWaiting: (work: () => unknown) => work() }));
vi.mock('./lastLook/takeLastLook', () => ({ takeLastLook: vi.fn() }));
vi.mock('./receipt/showRecapSheet', () => ({ showRecapSheet: vi.fn() }));

const sent: Outcome = { outcome: 'sent', answer: { txnid: 'A1', newbalance: '40' } };
const balances = [
  { code: '12', amount: 150 },
  { code: '21', amount: 750 },
];
const unknown: Outcome = { outcome: 'unknown' };
const refused = (message: string, code = 'X'): Outcome => ({
  outcome: 'refused',
  error: new ApiError(message, 400, code),
});
const wrongPin = refused('CODE:INVALID_PIN;MESSAGE:Non', 'INVALID_PIN');
const question = refused('CODE:IDENTICAL_TRANSACTION;txnid:Q1;mtdservice:P2P', 'IDENTICAL_TRANSACTION');

let requests: { path: string; body: object }[];
let notes: MemoryJsonStore;
const leave = vi.fn();
const renewPrices = vi.fn();

beforeEach(async () => {
  vi.resetAllMocks();
  requests = [];
  notes = new MemoryJsonStore();
  await signedInStore();
  container
    .bind(ApiClient, () => ({}) as ApiClient)
    .bind(DeviceVault, () => fakeVault)
    .bind(BrowserJsonStore, () => notes as unknown as BrowserJsonStore)
    .bind(TariffService, () => ({ renew: renewPrices }) as unknown as TariffService)
    .bind(
      TelcoAccount,
      () => ({ coverBalance: () => {}, refreshMainBalance: async () => 5 }) as unknown as TelcoAccount,
    )
    .bind(
      WalletService,
      () =>
        ({
          fetchWalletBalances: async () => balances,
          coverBalances: () => {},
          refreshNow: async () => {},
        }) as unknown as WalletService,
    );
  vi.mocked(takeLastLook).mockResolvedValue({ wallet: '12' });
  vi.mocked(askPin).mockResolvedValue('2468');
});

afterEach(() => void vi.unstubAllGlobals());

/** The back end answers one sending after the other. */
function answers(...ends: Outcome[]): void {
  vi.mocked(sendOnce).mockImplementation(async (_api, makeCall) => {
    const { path, body } = makeCall((pin) => `~${pin}`);
    requests.push({ path, body });
    return ends.shift() ?? unknown;
  });
}

const payment = (order: Partial<Order> = {}, more: Partial<Payment> = {}): Payment => ({
  name: '100 P › Thabo',
  from: '12',
  leave,
  order: ({ pin, wallet }: Payer) => ({
    path: '/pay',
    body: { wallet, pin },
    refusalKeys: 'SHOP',
    done: { title: 'Payé', amount: 100, target: { label: 'À', value: 'Thabo' } },
    ...order,
  }),
  ...more,
});

const toldOfFailure = () => vi.mocked(showErrorDialog).mock.calls.map(([text]) => text);

it('asks for the PIN again after a wrong one, with a warning, and then goes on', async () => {
  answers(wrongPin, sent);
  expect(await pay(payment())).toBe('sent');
  expect(vi.mocked(askPin).mock.calls.map(([options]) => options?.message)).toEqual([undefined, 'WRONG_PIN']);
  expect(requests).toEqual(Array(2).fill({ path: '/pay', body: { wallet: '12', pin: '~2468' } }));
  expect(showRecapSheet).toHaveBeenCalledWith(expect.objectContaining({ txnId: 'A1', amount: 100 }));
  expect(leave).toHaveBeenCalledOnce();
});

it('asks for it again, too, where a wrong PIN is told only once the customer wants to repeat the payment', async () => {
  answers(question, wrongPin, sent);
  vi.mocked(askToConfirm).mockResolvedValueOnce(true);
  expect(await pay(payment({ repeatPath: '/again' }))).toBe('sent');
  expect(requests.map(({ path }) => path)).toEqual(['/pay', '/again', '/again']);
  expect(askPin).toHaveBeenCalledTimes(2);
});

it('counts for nobody but the customer who has agreed', async () => {
  answers(sent);
  const isAsAgreed = async () => {
    await container.get(StoreData).keepForCustomer({ msisdn: '71000002' });
    return true;
  };
  expect(await pay(payment({}, { isAsAgreed }))).toBe('cancelled');
  expect(requests).toEqual([]);
});

it.each([
  ['a wrong PIN', wrongPin, 'Non\nPAYMENT.MONEY_STAYED'],
  ['a repetition', question, 'PAYMENT.GONE_BEFORE'],
])('tells how it ended, and asks nothing more, when the session is over: %s', async (_case, end, told) => {
  let isOver = false;
  answers(end);
  const ends = vi.mocked(sendOnce).getMockImplementation()!;
  vi.mocked(sendOnce).mockImplementation((...call) => {
    void whenPaymentIsTold().then(() => {
      isOver = true;
    });
    return ends(...call);
  });
  vi.mocked(showErrorDialog).mockImplementation(async () => isOver);
  expect(await pay(payment({ repeatPath: '/again' }))).toBe('refused');
  expect(toldOfFailure()).toEqual([told]);
  expect(await vi.mocked(showErrorDialog).mock.results[0]?.value).toBe(false);
  await vi.waitFor(() => expect(isOver).toBe(true));
  expect(askPin).toHaveBeenCalledOnce();
});

it('a session that is over by the last check ends once its customer has read that no money has left', async () => {
  let isOver = false;
  const isAsAgreed = async () => {
    void whenPaymentIsTold().then(() => {
      isOver = true;
    });
    return true;
  };
  answers(refused('CODE:TOKEN_EXPIRED;MESSAGE:Fini', 'TOKEN_EXPIRED'));
  vi.mocked(showErrorDialog).mockImplementation(async () => isOver);
  expect(await pay(payment({}, { isAsAgreed }))).toBe('refused');
  expect(toldOfFailure()).toEqual(['Fini\nPAYMENT.MONEY_STAYED']);
  expect(await vi.mocked(showErrorDialog).mock.results[0]?.value).toBe(false);
  await vi.waitFor(() => expect(isOver).toBe(true));
});

it.each([
  [{}, 40],
  [{ balanceOf: '21' }, 750],
])('tells on the receipt what the account holds that it is about: %j', async (order, balance) => {
  answers(sent);
  await pay(payment(order));
  expect(await vi.mocked(showRecapSheet).mock.lastCall?.[0].loadBalance?.()).toBe(balance);
});

it.each<[string, Partial<Payment>, string | null, unknown]>([
  ['airtime', {}, 'TELCO', null],
  ['nobody', { from: null }, null, null],
  ['airtime with a PIN of its own', { askPin: async () => '12345' }, 'TELCO', '~12345'],
])('%s pays', async (_who, more, wallet, pin) => {
  vi.mocked(takeLastLook).mockResolvedValue({ wallet });
  answers(sent);
  await pay(payment({}, more));
  expect(requests).toEqual([{ path: '/pay', body: { wallet, pin } }]);
  expect(askPin).not.toHaveBeenCalled();
});

it('asks for the PIN of the money account where airtime pays, if the payment wants it', async () => {
  vi.mocked(takeLastLook).mockResolvedValue({ wallet: 'TELCO' });
  answers(sent);
  await pay(payment({}, { alwaysAsksPin: true }));
  expect(requests).toEqual([{ path: '/pay', body: { wallet: 'TELCO', pin: '~2468' } }]);
});

it('goes a second time only when the customer says so, and never claims to know more than it does', async () => {
  const repeatable = payment({ repeatPath: '/again' });
  answers(question, question, sent, question, question);
  const says = vi.mocked(askToConfirm);
  says.mockResolvedValueOnce(false).mockResolvedValueOnce(true).mockResolvedValueOnce(true);

  expect(await pay(repeatable)).toBe('cancelled');
  expect(await pay(repeatable)).toBe('sent');
  const body = { wallet: '12', pin: '~2468' };
  expect(requests.slice(1)).toEqual([
    { path: '/pay', body },
    { path: '/again', body: { caction: '1', txnid: 'Q1', service: 'P2P', ...body } },
  ]);
  // The yes has arrived twice.
  expect(await pay(repeatable)).toBe('unknown');
});

it.each<[string, Outcome, Partial<Order>, string[]]>([
  ['the back end’s words', refused('CODE:X;MESSAGE:Trop tard'), {}, ['Trop tard\nPAYMENT.MONEY_STAYED']],
  [
    'no words',
    refused('java.lang.NullPointerException: x'),
    { refusalFallback: 'NO' },
    ['NO\nPAYMENT.MONEY_STAYED'],
  ],
  ['a repetition that can’t be made', question, {}, ['PAYMENT.GONE_BEFORE']],
  ['a blocked account, which has been told', refused('CODE:USER_BLOCKED', 'USER_BLOCKED'), {}, []],
])('refused with %s', async (_case, answer, order, told) => {
  answers(answer);
  expect(await pay(payment({ failedEvent: ['failed_x'], ...order }))).toBe('refused');
  expect(toldOfFailure()).toEqual(told);
  expect(trackEvent).toHaveBeenCalledExactlyOnceWith('failed_x', { message: expect.any(String) });
  expect(leave).not.toHaveBeenCalled();
  // It may have been refused for its old price.
  expect(renewPrices).toHaveBeenCalledOnce();
});

it.each([{ message: 'Service indisponible.' }, 'Retrait confirmé'])(
  'quotes what may mean anything: %j',
  async (answer) => {
    answers({ outcome: 'unknown', answer });
    const order = { place: null, unknownText: 'Qui sait ?', traceText: 'Regardez.' };
    expect(await pay(payment(order))).toBe('unknown');
    expect(showUnderWayDialog).toHaveBeenCalledExactlyOnceWith(
      'CORVANE_ANSWER\nRegardez.',
      expect.anything(),
    );
    expect([toldOfFailure(), vi.mocked(showSuccessDialog).mock.calls]).toEqual([[], []]);
  },
);

it('a refusal that comes when nobody waits any more takes the note back, and says what was refused', async () => {
  const takeBack = vi.fn();
  let refuse: (error: ApiError) => void = () => {};
  vi.mocked(sendOnce).mockImplementation(async (_api, makeCall) => {
    refuse = makeCall((pin) => pin).onLateRefusal!;
    return unknown;
  });
  await pay(payment({ unknownText: 'Qui sait ?' }, { noteSending: async () => takeBack }));
  expect(takeBack).not.toHaveBeenCalled();
  refuse(new ApiError('CODE:X;MESSAGE:Trop tard', 400, 'X'));
  await vi.waitFor(() => expect(toldOfFailure()).toHaveLength(2));
  expect(toldOfFailure()[1]).toBe('100 P › Thabo\nTrop tard\nPAYMENT.MONEY_STAYED');
  expect(takeBack).toHaveBeenCalledOnce();
});

it.each([
  ['Retrait confirmé', 'Retrait confirmé'],
  // So some systems write nothing.
  [{ message: 'null' }, 'Fait'],
  [{ message: 'OK' }, 'OK'],
])(
  'shows the back end’s own words, and stays for whoever wants to do it once more: %j',
  async (answer, said) => {
    answers({ outcome: 'sent', answer });
    vi.mocked(showSuccessDialog).mockResolvedValue(true);
    await pay(payment({ done: { message: 'Fait', hasOwnWords: true, offersAnother: true } }));
    expect(vi.mocked(showSuccessDialog).mock.calls[0]?.[0]).toBe(said);
    expect(leave).not.toHaveBeenCalled();
  },
);

it('what must not be offered again is noted before each sending, and only a refusal takes the note back', async () => {
  const steps: string[] = [];
  const noteSending = async () => {
    steps.push('note');
    return async () => void steps.push('take back');
  };
  answers(wrongPin, sent, refused('Non'), unknown);
  const ends = vi.mocked(sendOnce).getMockImplementation()!;
  vi.mocked(sendOnce).mockImplementation((...call) => {
    steps.push('send');
    return ends(...call);
  });
  for (let times = 0; times < 3; times++) await pay(payment({}, { noteSending }));
  const refusedOne = ['note', 'send', 'take back'];
  const keptOne = ['note', 'send'];
  expect(steps).toEqual([...refusedOne, ...keptOne, ...refusedOne, ...keptOne]);
});

it('leaves a note on the device for as long as the customer doesn’t know the end', async () => {
  const noted = async () =>
    ((await notes.read(NOTES)) as { payment: { text: string } }[]).map(
      ({ payment }) => JSON.parse(payment.text).name,
    );
  // The page may leave as soon as the payment is over.
  const update = notes.update.bind(notes);
  notes.update = (...change) => pause(10).then(() => update(...change));
  let whileSending: string[] = [];
  let whileTelling: string[] = [];
  vi.mocked(sendOnce).mockImplementation(async () => {
    whileSending = await noted();
    return unknown;
  });
  vi.mocked(showErrorDialog).mockImplementation(async () => {
    whileTelling = await noted();
    return false;
  });
  await pay(payment());
  expect([whileSending, whileTelling, await noted()]).toEqual([['100 P › Thabo'], ['100 P › Thabo'], []]);
  expect(JSON.stringify([...notes.values])).not.toContain('2468');
});

it('a start before the phone has taken the note away doesn’t unsettle whoever has read the end', async () => {
  await signedInStore({ logged: true });
  const tab = new Map<string, string>();
  vi.stubGlobal('localStorage', { getItem: () => null });
  vi.stubGlobal('sessionStorage', {
    getItem: (name: string) => tab.get(name) ?? null,
    setItem: (name: string, text: string) => tab.set(name, text),
    removeItem: (name: string) => tab.delete(name),
  });
  const { update } = notes;
  vi.mocked(showRecapSheet).mockImplementation(async () => {
    notes.update = () => Promise.reject(new Error('closed'));
    return false;
  });
  answers(sent);
  await pay(payment());
  await pause(0);
  notes.update = update;
  expect(await notes.read(NOTES)).toHaveLength(1);
  await tellLostPayments();
  expect([toldOfFailure(), await notes.read(NOTES)]).toEqual([[], []]);
});

it('a receipt counts as told once somebody looks at the app: closed before that, its next start tells', async () => {
  const app = Object.assign(new EventTarget(), { visibilityState: 'hidden' });
  vi.stubGlobal('document', app);
  let close = (_wantsAnother: boolean) => {};
  vi.mocked(showRecapSheet).mockReturnValue(
    new Promise((resolve) => {
      close = resolve;
    }),
  );
  answers(sent);
  const isDone = pay(payment());
  await vi.waitFor(() => expect(showRecapSheet).toHaveBeenCalled());
  await pause(10);
  expect(await notes.read(NOTES)).toHaveLength(1);
  Object.assign(app, { visibilityState: 'visible' }).dispatchEvent(new Event('visibilitychange'));
  await vi.waitFor(async () => expect(await notes.read(NOTES)).toEqual([]));
  close(false);
  expect(await isDone).toBe('sent');
});

it('a device that can’t write, and a receipt that can’t be shown, stop nothing', async () => {
  notes.update = () => Promise.reject(new Error('full'));
  vi.mocked(showRecapSheet).mockRejectedValue(new Error('no screen'));
  answers(sent);
  expect(await pay(payment())).toBe('sent');
  expect(toldOfFailure()).toEqual([]);
});

it('takes one payment at a time, and tells of another one that is no double tap', async () => {
  answers(sent, sent);
  expect(await Promise.all([pay(payment()), pay(payment())])).toEqual(['sent', 'cancelled']);
  expect(showUnderWayDialog).not.toHaveBeenCalled();
  isPaymentUnderWay.value = true;
  expect(await Promise.all([pay(payment()), pay(payment())])).toEqual(['cancelled', 'cancelled']);
  expect(showUnderWayDialog).toHaveBeenCalledOnce();
  isPaymentUnderWay.value = false;
  expect(await pay(payment())).toBe('sent');
});

it('the account that was picked for it counts at the next try only where no money can have left it', async () => {
  container.bind(Navigator, () => ({ currentPage: { id: 1 } }) as unknown as Navigator);
  answers(refused('Non'), unknown, sent);
  const marked = [];
  for (let times = 0; times < 3; times++) {
    noteChosenAccount(container, '21');
    await pay(payment());
    marked.push(triedAccount(container));
  }
  expect(marked).toEqual(['21', undefined, undefined]);
  answers(refused('Non'));
  await pay(payment());
  expect(triedAccount(container), 'no account was picked for this one').toBeUndefined();
});
