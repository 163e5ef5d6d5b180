import { signal } from '@preact/signals';
import { ApiClient } from '../../backend/ApiClient';
import { isWrongPin } from '../../backend/isWrongPin';
import { setUserBlocked } from '../../backend/userBlock';
import { type Container, container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { Kept } from '../../core/Kept';
import { Live } from '../../core/Live';
import { isPaymentUnderWay } from '../../core/paymentUnderWay';
import { StoreData } from '../../core/StoreData';
import { serverNow } from '../../core/serverTime';
import { translate } from '../../core/translations/translate';
import { type Fields, flagOf, readRows, textOf } from '../../core/values/fieldReaders';
import { inTime } from '../../core/values/inTime';
import { whenTrue } from '../../core/whenTrue';
import { hasNoZmyAccount } from '../../session/moneyAccount/hasNoZmyAccount';
import { PinKeeper } from '../../session/pin/PinKeeper';
import { withKeptPin } from '../../session/pin/withKeptPin';
import { withPin } from '../../session/pin/withPin';
import { BalancesRefused } from './BalancesRefused';
import { type MoneyWallet, readWallet, walletToJson } from './MoneyWallet';
import { mainWalletCode } from './mainWalletCode';
import { readBalances, type WalletBalance } from './WalletBalance';

/** Whether the customer wants to see the balances; nothing before there has been a choice. */
export const balancesWish = new Live('soldVisible', flagOf);

export const keptWallets = new Kept<MoneyWallet[], unknown>('_ZMY_WALLETS', (answer) =>
  Array.isArray(answer) ? readRows(answer, readWallet) : [],
);
const REFRESH_EVERY_MS = 60_000;

interface RefreshOptions {
  /** The back end keeps no trace of the question. */
  noLog?: boolean;
  showErrors?: boolean;
}

export interface BalancesOptions extends RefreshOptions {
  hideBalancesAfter?: boolean;
  /** With an amount: what the wallet of this code now holds, as an operation's answer has told. */
  code?: string;
  amount?: number;
}

/** The customer's money wallets, and what each of them held when the back end was last asked. */
export class WalletService {
  readonly wallets = signal<readonly MoneyWallet[]>([]);
  readonly balances = signal<readonly WalletBalance[]>([]);
  /** The customer has shown with the PIN that the balances may be seen. */
  readonly balanceShown = signal(false);
  #updatedAt = 0;
  /** Counts what was asked and told, so that a late answer never replaces a newer one. */
  #askedLast = 0;
  #heldSince = 0;
  #isPolling = false;
  #refreshing: Promise<void> | undefined;
  #newestWallets: Promise<readonly MoneyWallet[]> | undefined;
  #timer: ReturnType<typeof setTimeout> | undefined;

  static make(it: Container): WalletService {
    return new WalletService(it.get(ApiClient), it.get(StoreData));
  }

  constructor(
    private readonly api: ApiClient,
    private readonly storeData: StoreData,
  ) {
    storeData.onLineEnd(() => this.#forget());
  }

  get mainBalance(): WalletBalance | undefined {
    return this.balances.value.find((line) => line.code === mainWalletCode());
  }

  /** What the customer last chose; without a choice, the balances show for as long as the PIN has opened them. */
  get areBalancesWanted(): boolean {
    return balancesWish.in(this.storeData) ?? this.balanceShown.value;
  }

  /** Keeps the balances fresh from now on, for as long as a PIN is remembered. */
  startWalletPolling(): void {
    this.#isPolling = true;
    void this.#fetchWallets();
  }

  stopWalletPolling(): void {
    this.#isPolling = false;
    clearTimeout(this.#timer);
  }

  /**
   * After an operation: the balances are new, and hidden again. For an operation that needed no PIN it is "", and a
   * remembered one takes its place.
   */
  async fetchWalletBalances(pin: string, options: BalancesOptions = {}): Promise<readonly WalletBalance[]> {
    const { code, amount, hideBalancesAfter = true } = options;
    if (code !== undefined && amount !== undefined && this.#setBalance(code, amount))
      return this.balances.value;
    const ask = (known: string) => this.refreshBalances(known, options);
    const lines = pin ? await ask(pin) : ((await withKeptPin(ask))?.opened ?? (await ask('')));
    if (hideBalancesAfter) this.balanceShown.value = false;
    return lines;
  }

  async refreshBalances(pin: string, options: RefreshOptions = {}): Promise<readonly WalletBalance[]> {
    // That the back end wants a PIN is no news to somebody who was not asked for one.
    const { noLog = false, showErrors = pin !== '' } = options;
    const { ownNumber: msisdn } = this.storeData;
    // The one that every account has will do where nobody says in time which there are.
    const found = await inTime(this.findWallets());
    const wallets = found ?? readRows([{ code: mainWalletCode() }], readWallet);
    // For the next line this PIN would be a wrong one.
    if (msisdn !== this.storeData.ownNumber) throw new Error('The line has changed meanwhile');
    const asked = ++this.#askedLast;
    try {
      const answer = await this.api.postWithPin(
        '/wallet-manager/zmy/balances',
        (scramble) => ({ msisdn, pin: pin && scramble(pin), wallets: wallets.map(walletToJson) }),
        { query: { noLog } },
      );
      const rows = readRows(answer, (row) => row);
      this.#checkBalanceAnswer(rows, pin, showErrors);
      const lines = readBalances(rows);
      if (!lines.length) throw new TypeError('No balance can be read');
      if (asked > this.#heldSince) this.#hold(lines, asked);
      return lines;
    } catch (error) {
      const keeper = container.get(PinKeeper);
      if (isWrongPin(error)) await keeper.takeRefusal(pin);
      else keeper.forget();
      throw error;
    }
  }

  /** For a customer who wants to see them. Nothing when they don't give the PIN: while they type, the list of wallets comes. */
  askForBalances(): Promise<readonly WalletBalance[] | undefined> {
    this.findWallets().catch(keepLast);
    return withPin(translate('BALANCE.SHOW_ALL'), (pin) => this.openBalances(pin));
  }

  /** The PIN is remembered once the back end has accepted it. */
  async openBalances(pin: string): Promise<readonly WalletBalance[]> {
    const lines = await this.refreshBalances(pin, { noLog: true });
    await container.get(PinKeeper).remember(pin);
    return lines;
  }

  /** The last known ones at once: nobody waits for a list that seldom changes. A newer one counts the next time. */
  async findWallets(): Promise<readonly MoneyWallet[]> {
    if (this.wallets.value.length) return this.wallets.value;
    this.#newestWallets ??= this.queryWallets().finally(() => {
      this.#newestWallets = undefined;
    });
    const kept = keptWallets.in(this.storeData);
    if (!kept.length) return this.#newestWallets;
    this.#newestWallets.catch(keepLast);
    return kept;
  }

  async queryWallets(): Promise<readonly MoneyWallet[]> {
    if (hasNoZmyAccount(this.storeData)) return this.wallets.value;
    const { ownNumber: msisdn } = this.storeData;
    const answer = await this.api.postJson('/wallet-manager/zmy/wallets', { msisdn });
    this.wallets.value = readRows(answer, readWallet);
    await this.storeData.keepForCustomer(keptWallets.as(answer));
    return this.wallets.value;
  }

  /** Nobody knows what the wallets hold now: nothing shows until the back end has said so. */
  coverBalances(): void {
    this.balances.value = [];
    this.#heldSince = ++this.#askedLast;
  }

  /** With the remembered PIN, without waiting for the next minute. Never fails. */
  refreshNow(): Promise<void> {
    this.#updatedAt = 0;
    return this.#fetchWallets();
  }

  #forget(): void {
    this.wallets.value = [];
    this.#newestWallets = undefined;
    this.balances.value = [];
    this.balanceShown.value = false;
    this.#updatedAt = 0;
  }

  #fetchWallets(): Promise<void> {
    clearTimeout(this.#timer);
    this.#refreshing ??= this.#refreshWhenDue().finally(() => {
      this.#refreshing = undefined;
      if (this.#isPolling) this.#timer = setTimeout(() => void this.#fetchWallets(), REFRESH_EVERY_MS);
    });
    return this.#refreshing;
  }

  async #refreshWhenDue(): Promise<void> {
    // A payment may be about to send the same PIN. Its receipt may have the balances, too.
    await whenTrue(() => !isPaymentUnderWay.value);
    if (serverNow() - this.#updatedAt < REFRESH_EVERY_MS) return;
    try {
      // Nobody has asked for them: what is wrong is told at the next look.
      await withKeptPin((pin) => this.refreshBalances(pin, { showErrors: false }));
    } catch (error) {
      debugLog('The balances stay as they were', error);
    }
  }

  #setBalance(code: string, amount: number): boolean {
    const lines = this.balances.value;
    if (!lines.some((line) => line.code === code)) return false;
    this.#hold(
      lines.map((line) => (line.code === code ? { ...line, amount } : line)),
      ++this.#askedLast,
    );
    return true;
  }

  #hold(lines: readonly WalletBalance[], asked: number): void {
    this.balances.value = lines;
    this.#heldSince = asked;
    this.#updatedAt = serverNow();
  }

  /** A refusal of the whole question comes as the error of the main wallet. After a wrong PIN it is asked for again. */
  #checkBalanceAnswer(rows: readonly Fields[], pin: string, showErrors: boolean): void {
    const main = rows.find(({ code }) => textOf(code) === mainWalletCode());
    const error = textOf((main ?? rows[0])?.error);
    if (!main && !error) throw new TypeError('The answer lacks the main wallet');
    if (!error) return;
    const refusal = new BalancesRefused(error, pin);
    if (showErrors && !isWrongPin(error)) void this.#showError(refusal);
    if (!main) return;
    if (error.includes('USER_BLOCKED')) {
      setUserBlocked(this.storeData, true);
    }
    throw refusal;
  }

  /** Seldom needed, so it is loaded only then. */
  async #showError(refusal: BalancesRefused): Promise<void> {
    const { showBalanceError } = await import('./showBalanceError');
    await showBalanceError(refusal);
  }
}

function keepLast(error: unknown): void {
  debugLog('The wallets stay as they were', error);
}
