import { ApiClient } from '../../backend/ApiClient';
import { configValue } from '../../backend/configValue';
import { Loaded } from '../../backend/Loaded';
import { reasonOf } from '../../backend/reasonOf';
import { trackEvent } from '../../backend/tracking';
import type { Container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { Live } from '../../core/Live';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { type Fields, isRecord, isTrue, numberOf, readRows, textOf } from '../../core/values/fieldReaders';
import { balanceCodes, loadBalanceView } from './balanceView';
import { balanceFromAccountJson, isOver, readWeight, type TelcoBalance } from './TelcoBalance';

export interface AccountState {
  main: TelcoBalance;
  /** All that the line holds, in the back end's order. */
  wallets: readonly TelcoBalance[];
  emergencyCredit: string;
  accountType: string;
}

/** What the customer sees. */
const shownBalance = new Live('telcoBalance', balanceOf);
/** The last that the back end has told. */
const lastBalance = new Live('cachedTelcoMainBalance', balanceOf);
const isBalanceWanted = new Live('telcoVisible', isTrue);

/** The phone line's own account: airtime, data, voice and bonuses. */
export class TelcoAccount {
  static make(it: Container): TelcoAccount {
    return new TelcoAccount(it.get(ApiClient), it.get(StoreData));
  }

  /** With the details that the consumption pages show, and the operator's names for them. */
  readonly holdings = new Loaded(
    () => this.#loadHoldings(),
    (error) => reasonOf(error, '', 'BALANCE.LINE_FAILED'),
  );

  /** Counts what was asked, so that a late answer never replaces a newer one. */
  #askedLast = 0;
  #heldSince = 0;

  constructor(
    private readonly api: ApiClient,
    private readonly storeData: StoreData,
  ) {
    storeData.onLineEnd(() => this.holdings.forget());
  }

  /** The main balance as last known. Whoever reads it while drawing is drawn again when it changes. */
  get mainBalance(): TelcoBalance | undefined {
    return shownBalance.in(this.storeData);
  }

  /** Hidden until the customer wants to see it, on every page alike. */
  get isBalanceWanted(): boolean {
    return isBalanceWanted.in(this.storeData);
  }

  set isBalanceWanted(isWanted: boolean) {
    isBalanceWanted.set(this.storeData, isWanted);
  }

  async fetchAccountState(): Promise<AccountState> {
    return this.#readState(await this.api.getJson('/accountState'));
  }

  /** Some of it may have been spent, or more has come: nothing shows until the back end has said what there is. */
  coverBalance(): void {
    this.#heldSince = ++this.#askedLast;
    for (const balance of [shownBalance, lastBalance]) balance.set(this.storeData, undefined);
    this.coverHoldings();
  }

  /** For what leaves the main balance as it is, such as a new bundle. */
  coverHoldings(): void {
    if (this.holdings.value) void this.holdings.loadAnew();
  }

  /** After a payment, say: gives the main balance as it is now, or nothing when nobody can tell. */
  async refreshMainBalance(): Promise<number | undefined> {
    // Whoever has looked at all that the line holds has to find what came there.
    if (this.holdings.value) void this.holdings.load();
    const asked = ++this.#askedLast;
    try {
      const { main } = await this.fetchAccountState();
      this.#holdMainBalance(main, asked);
      return numberOf(main.balance);
    } catch (error) {
      debugLog('The airtime stays as it was', error);
      return undefined;
    }
  }

  /** Brings the main balance up to date. The last known one stays when that fails: then it gives the reason. */
  async loadTelcoBalance(): Promise<string | undefined> {
    shownBalance.set(this.storeData, lastBalance.in(this.storeData));
    const asked = ++this.#askedLast;
    try {
      const { main } = await this.fetchAccountState();
      this.#holdMainBalance(main, asked);
      trackEvent('show_telco_balance');
      return undefined;
    } catch (error) {
      debugLog('The telco balance stays as it was', error);
      trackEvent('show_telco_balance', { message: String(error) });
      return reasonOf(error, '', 'ERROR_WITH_EMOJI');
    }
  }

  async #loadHoldings(): Promise<AccountState> {
    const { ownNumber } = this.storeData;
    const asked = ++this.#askedLast;
    const [answer] = await Promise.all([
      this.api.getJson('/accountState', { query: { forConso: true } }),
      loadBalanceView(),
    ]);
    const state = this.#readState(answer);
    // The operator's names may have taken longer than the customer stayed.
    if (ownNumber === this.storeData.ownNumber) this.#holdMainBalance(state.main, asked);
    return state;
  }

  #readState(answer: unknown): AccountState {
    if (!isRecord(answer)) throw new TypeError('The account state is no record');
    const accounts = readRows(answer.sousComptesZte, (row) => row);
    return {
      main: readMainBalance(answer, accounts, this.#mainCode),
      wallets: accounts.flatMap((entry) => balanceFromAccountJson(entry) ?? []),
      emergencyCredit: textOf(answer.emergencyCredit) ?? '0',
      accountType: textOf(answer.accountType) ?? '',
    };
  }

  get #mainCode(): string {
    const { PRINCIPAL } = balanceCodes.in(this.storeData) ?? {};
    return textOf(PRINCIPAL) ?? configValue('TELCO_PRINCIPAL_CODE', 'text', '0');
  }

  /** Published pages show it, too, and can't work out for themselves whether it is over. */
  #holdMainBalance(main: TelcoBalance, asked: number): void {
    if (asked < this.#heldSince) return;
    this.#heldSince = asked;
    const balance = { ...main, icon: 'wallet', expiration: main.expiration ?? '', expired: isOver(main) };
    shownBalance.set(this.storeData, balance);
    lastBalance.set(this.storeData, balance);
  }
}

function balanceOf(held: unknown): TelcoBalance | undefined {
  return isRecord(held) ? (held as Fields & TelcoBalance) : undefined;
}

function readMainBalance(answer: Fields, accounts: readonly Fields[], code: string): TelcoBalance {
  const entry = accounts.find((account) => textOf(account.accesResCode) === code);
  const expiration = (textOf(entry?.expDate) ?? '').replaceAll(' ', 'T');
  const balance = entry?.balance ?? answer.mainBalanceRi;
  return {
    ballId: textOf(entry?.ballId) ?? '',
    balance: numberOf(balance) === undefined ? undefined : textOf(balance),
    code,
    expiration: expiration || undefined,
    type: translate('TELCO_MAIN_BALANCE', { fallbackKey: textOf(entry?.acctResName) }),
    unit: 'MONEY',
    kind: 'MONEY',
    weight: readWeight(entry?.weight),
  };
}
