import { afterEach, describe, expect, it, vi } from 'vitest';
import { configValue } from '../../backend/configValue';
import { Container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import { StoreData } from '../../core/StoreData';
import { WalletService } from '../../money/balances/WalletService';
import { TelcoAccount } from '../../money/telco/TelcoAccount';
import { askPin } from '../../session/pin/askPin';
import { withPin } from '../../session/pin/withPin';
import { lateAnswer } from '../../testing/lateAnswer';
import { signedInStore } from '../../testing/signedInStore';
import { noteTry } from './triedAccount';
import { type WalletChooserSettings, WalletChooserStore } from './WalletChooserStore';

vi.mock('../../session/pin/askPin', () => ({ askPin: vi.fn(async () => '2468') }));
vi.mock('../../backend/configValue', () => ({
  configValue: vi.fn((_key: string, _kind: string, defaultValue: unknown) => defaultValue),
}));

const line = (code: string, amount: number) => ({ code, amount, disabled: false });

const LESS = [line('12', 90), line('14', 10)];

function linesOf(balances: ReturnType<typeof line>[] | Error) {
  if (balances instanceof Error) throw balances;
  return balances;
}

interface Scene {
  settings?: Partial<WalletChooserSettings>;
  balances?: ReturnType<typeof line>[] | Error;
  airtime?: object;
  data?: object;
  allowed?: string;
  page?: number;
  /** As in an earlier look. */
  storeData?: StoreData;
}

async function openChooser(scene: Scene) {
  const { settings, balances = [], airtime = {}, data, allowed = 'ZMY', page = 1 } = scene;
  const storeData = scene.storeData ?? (await signedInStore({ ...data }));
  const named = [{ code: 12 }];
  const wallets = {
    wallets: { value: named },
    findWallets: async () => named,
    openBalances: vi.fn(async () => linesOf(balances)),
    askForBalances: () => withPin('', () => wallets.openBalances()),
  };
  const main = { balance: '30', type: 'Crédit', ...airtime };
  const container = new Container()
    .bind(StoreData, () => storeData)
    .bind(Navigator, () => ({ currentPage: { id: page } }) as unknown as Navigator)
    .bind(WalletService, () => wallets as unknown as WalletService)
    .bind(TelcoAccount, () => ({ fetchAccountState: async () => ({ main }) }) as unknown as TelcoAccount);
  const told: unknown[][] = [];
  const chooser = new WalletChooserStore(container, {
    amount: 50,
    checkBalance: true,
    allowWallets: allowed,
    onChoiceChange: (...choice) => told.push(choice),
    ...settings,
  });
  chooser.setup();
  const settled = () => vi.waitFor(() => expect(chooser.isLoading.value).toBe(false));
  await settled();
  const outcome = () => ({
    shown: (chooser.kind.value === 'TELCO' ? [chooser.telcoLine.value] : chooser.moneyLines.value)
      .map((each) => each?.code)
      .join(),
    selected: told.at(-1)?.[1],
    isBlocked: told.at(-1)?.[0],
  });
  return { chooser, outcome, settled, storeData, wallets };
}

describe('WalletChooserStore', () => {
  afterEach(() => {
    vi.mocked(configValue).mockReset();
    vi.mocked(askPin).mockClear();
    noteTry({ isInVain: false });
  });

  it.each<[string, Scene, { shown: string; selected: string | undefined; isBlocked: boolean }]>([
    [
      'the first wallet that can pay, the main one listed first',
      { balances: [line('9', 60), line('12', 30), line('14', 80)] },
      { shown: '12,9,14', selected: '9', isBlocked: false },
    ],
    [
      'none that can pay',
      { balances: [line('12', 49.99)] },
      { shown: '12', selected: undefined, isBlocked: true },
    ],
    [
      'an empty wallet can pay nothing, not even 0',
      { settings: { amount: 0 }, balances: [line('12', 0), line('14', 1)] },
      { shown: '12,14', selected: '14', isBlocked: false },
    ],
    [
      'only the wallets asked for',
      { settings: { walletCode: '13;14' }, balances: [line('12', 90), line('13', 90), line('14', 90)] },
      { shown: '13,14', selected: '13', isBlocked: false },
    ],
    [
      'no money wallet wanted',
      { settings: { walletCode: '' } },
      { shown: '', selected: undefined, isBlocked: false },
    ],
    [
      'balances out of reach',
      { balances: new Error('offline') },
      { shown: '12', selected: '12', isBlocked: false },
    ],
    [
      'airtime out of reach',
      { allowed: 'TELCO', airtime: { balance: '' } },
      { shown: 'TELCO', selected: 'TELCO', isBlocked: false },
    ],
    [
      'airtime only',
      { allowed: 'TELCO', settings: { amount: 30 } },
      { shown: 'TELCO', selected: 'TELCO', isBlocked: false },
    ],
    ['too little airtime', { allowed: 'TELCO' }, { shown: 'TELCO', selected: 'TELCO', isBlocked: true }],
    [
      'expired airtime',
      { allowed: 'TELCO', settings: { amount: 1 }, airtime: { expiration: '2020-01-31T10:00:00' } },
      { shown: 'TELCO', selected: 'TELCO', isBlocked: true },
    ],
    [
      'a customer without money account',
      { allowed: 'ALL', data: { hasNotZmy: true }, settings: { amount: 1 } },
      { shown: 'TELCO', selected: 'TELCO', isBlocked: false },
    ],
    [
      'one of another class without money account',
      { allowed: 'ALL', data: { hasNotZmy: true, class: 'OTHER' } },
      { shown: '', selected: undefined, isBlocked: true },
    ],
    ['a choice between two kinds', { allowed: 'ALL' }, { shown: '', selected: undefined, isBlocked: true }],
  ])('%s', async (_case, scene, expected) => {
    const { outcome } = await openChooser(scene);
    expect(outcome()).toEqual(expected);
  });

  it('offers the main wallet alone when the operator wants it so', async () => {
    vi.mocked(configValue).mockImplementation(((key: string, _kind: string, defaultValue: unknown) =>
      key === 'ALLOW_SUB_WALLET_FOR_PAYEMENT' ? false : defaultValue) as typeof configValue);
    const { outcome } = await openChooser({ balances: [line('12', 1), line('14', 80)] });
    expect(outcome()).toEqual({ shown: '12', selected: undefined, isBlocked: true });
  });

  it('offers wallets by their names until the customer asks for the balances', async () => {
    const { chooser, outcome, settled } = await openChooser({
      settings: { checkBalance: false },
      balances: [line('12', 30), line('14', 80)],
    });
    expect(askPin).not.toHaveBeenCalled();
    expect(outcome()).toEqual({ shown: '12', selected: '12', isBlocked: false });
    chooser.showBalances();
    await settled();
    expect(outcome()).toEqual({ shown: '12,14', selected: '14', isBlocked: false });
    expect(chooser.areBalancesClosed.value).toBe(false);
  });

  it.each<[string, { picked?: string; next?: Scene; isTried?: boolean; hasOtherLine?: boolean }, string?]>([
    ['marks what was to pay in vain', {}, '14'],
    ['marks the first that can pay, where that one no longer can', { next: { balances: LESS } }, '12'],
    ['takes a look that was only left for no try', { isTried: false }, '12'],
    ['takes over nothing from another form', { next: { page: 2 } }, '12'],
    ['takes over nothing from another line', { hasOtherLine: true }, '12'],
    ['leaves the choice open where airtime may pay as well', { picked: 'TELCO', next: { allowed: 'ALL' } }],
  ])('%s', async (_case, { picked = '14', next, isTried = true, hasOtherLine }, marked) => {
    const look = { settings: { amount: 20 }, balances: [line('12', 90), line('14', 90)] };
    const { chooser, settled, storeData } = await openChooser({ ...look, allowed: 'ALL' });
    chooser.selectWalletKind(picked === 'TELCO' ? 'TELCO' : 'ZMY');
    await settled();
    for (const account of chooser.moneyLines.value) if (account.code === picked) chooser.selectLine(account);
    if (isTried) noteTry({ isInVain: true });
    if (hasOtherLine) await storeData.changeLine('71000002');
    const { outcome } = await openChooser({ ...look, storeData, ...next });
    expect(outcome()).toMatchObject({ selected: marked, isBlocked: !marked });
  });

  it('never lets the account of the other kind pay', async () => {
    const { chooser, outcome, settled } = await openChooser({ allowed: 'ALL', settings: { amount: 10 } });
    chooser.selectWalletKind('TELCO');
    await settled();
    expect(outcome()).toMatchObject({ selected: 'TELCO', isBlocked: false });
    vi.mocked(askPin).mockResolvedValueOnce(null);
    chooser.selectWalletKind('ZMY');
    expect(outcome().isBlocked).toBe(true);
    await settled();
    expect(outcome()).toMatchObject({ shown: '12', selected: '12', isBlocked: false });
  });

  it('lets nobody go on while wallets are shown and none is chosen', async () => {
    const { chooser, outcome, settled, wallets } = await openChooser({
      allowed: 'ALL',
      settings: { amount: 10 },
      balances: [line('12', 50)],
    });
    chooser.selectWalletKind('ZMY');
    await settled();
    chooser.selectWalletKind('TELCO');
    wallets.openBalances.mockRejectedValueOnce(new Error('offline'));
    chooser.selectWalletKind('ZMY');
    await settled();
    expect(outcome()).toEqual({ shown: '12', selected: undefined, isBlocked: true });
    chooser.selectLine(line('12', 50));
    expect(outcome()).toMatchObject({ selected: '12', isBlocked: false });
  });

  it('judges the accounts anew when another amount is typed, without asking for the balances again', async () => {
    const { chooser, outcome, wallets } = await openChooser({
      settings: { amount: 10 },
      balances: [line('12', 50), line('14', 200)],
    });
    const outcomes = [100, 500, 20].map((amount) => {
      chooser.changeAmount(amount);
      return outcome();
    });
    expect(outcomes).toMatchObject([
      { selected: '14', isBlocked: false },
      { selected: undefined, isBlocked: true },
      { selected: '12', isBlocked: false },
    ]);
    expect(wallets.openBalances).toHaveBeenCalledOnce();
  });

  it.each([
    ['ALL', 'ZMY', '14'],
    ['ZMY', 'ALL', '14'],
    ['ZMY', 'TELCO', 'TELCO'],
  ])(
    'keeps what is chosen when late rules still let it pay: %s, then %s',
    async (allowed, rule, selected) => {
      const balances = [line('12', 500), line('14', 500)];
      const { chooser, outcome, settled, wallets } = await openChooser({
        allowed,
        balances,
        settings: { amount: 10 },
      });
      chooser.selectWalletKind('ZMY');
      await settled();
      chooser.selectLine(line('14', 500));
      chooser.changeRule(rule);
      await settled();
      expect(outcome()).toMatchObject({ selected, isBlocked: false });
      expect(wallets.openBalances).toHaveBeenCalledOnce();
    },
  );

  it('drops balances that arrive after the customer has changed the account', async () => {
    const { chooser, outcome, settled, wallets } = await openChooser({
      allowed: 'ALL',
      settings: { amount: 10 },
    });
    const { answer, send } = lateAnswer<ReturnType<typeof line>[]>();
    wallets.openBalances.mockReturnValueOnce(answer);
    chooser.selectWalletKind('ZMY');
    await vi.waitFor(() => expect(wallets.openBalances).toHaveBeenCalled());
    chooser.selectWalletKind('TELCO');
    send([line('12', 500)]);
    await settled();
    expect(outcome()).toEqual({ shown: 'TELCO', selected: 'TELCO', isBlocked: false });
  });
});
