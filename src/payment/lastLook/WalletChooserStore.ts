import { batch, computed, effect, signal, untracked } from '@preact/signals';
import { configValue } from '../../backend/configValue';
import type { Container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { Live } from '../../core/Live';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { textOf } from '../../core/values/fieldReaders';
import { inTime } from '../../core/values/inTime';
import { parseNumber } from '../../core/values/tryParseNumber';
import { mainWalletCode } from '../../money/balances/mainWalletCode';
import { WalletService } from '../../money/balances/WalletService';
import { TelcoAccount } from '../../money/telco/TelcoAccount';
import { isOver } from '../../money/telco/TelcoBalance';
import { isMainClass } from '../../session/isMainClass';
import { hasNoZmyAccount } from '../../session/moneyAccount/hasNoZmyAccount';
import { withKeptPin } from '../../session/pin/withKeptPin';
import { noteChosenAccount, triedAccount } from './triedAccount';

/** What is chosen, for published pages: the wallet's code, and the kind of account. */
const chosenWallet = new Live('selectedWallet', textOf);
const chosenKind = new Live('sourceWallet', textOf);

export type AccountKind = 'TELCO' | 'ZMY';

export interface WalletChooserSettings {
  /** What has to be paid. */
  amount: number;
  /** Which accounts may pay, as the operator says: "ALL", "TELCO" or "ZMY". */
  allowWallets?: string;
  /** The same in the words of published pages: these two go before it. */
  addTelco?: boolean;
  justTelco?: boolean;
  /** Offers only these money wallets, joined by ";". With "" none is loaded at all. */
  walletCode?: string;
  /** Off, a wallet counts as chosen before its balance is known, and no PIN is asked for unless the customer wants to see it. */
  checkBalance?: boolean;
  /** Told at once and after every change. `isOpen` says that the customer still has to pick a kind of account. */
  onChoiceChange?: (isBlocked: boolean, selectedWallet: string | undefined, isOpen: boolean) => void;
}

/** An account that may pay. */
export interface PayingAccount {
  code: string;
  title?: string;
  /** Nothing while the PIN that opens the balance has not been typed. */
  amount?: number;
  disabled: boolean;
  expired?: boolean;
}

/** Which account pays. */
export class WalletChooserStore {
  readonly kind = signal<AccountKind | undefined>(undefined);
  readonly moneyLines = signal<readonly PayingAccount[]>([]);
  readonly telcoLine = signal<PayingAccount | undefined>(undefined);
  readonly selectedCode = signal<string | undefined>(undefined);
  readonly isLoading = signal(false);
  readonly moneyInsufficient = signal(false);
  readonly areBalancesClosed = computed(() =>
    this.moneyLines.value.some(({ amount }) => amount === undefined),
  );
  readonly isChoiceBlocked = computed(() => {
    if (!this.kind.value || this.isLoading.value) return true;
    if (this.kind.value === 'ZMY') return this.moneyInsufficient.value || this.#hasOpenChoice;
    const line = this.telcoLine.value;
    return line !== undefined && (line.disabled || line.expired === true);
  });

  readonly #storeData: StoreData;
  readonly #wallets: WalletService;
  readonly #telco: TelcoAccount;
  readonly #hasMoneyAccount: boolean;
  readonly #hasAirtime: boolean;
  readonly #allowed = signal('');
  readonly dispose: () => void;
  #newestLoad = 0;
  #amount: number;
  /** As they were last loaded. */
  #loadedLines: readonly PayingAccount[] = [];

  constructor(
    private readonly container: Container,
    private readonly settings: WalletChooserSettings,
  ) {
    this.#amount = settings.amount;
    this.#storeData = container.get(StoreData);
    this.#wallets = container.get(WalletService);
    this.#telco = container.get(TelcoAccount);
    this.#allowed.value = readRule(settings.allowWallets);
    this.#hasMoneyAccount = !hasNoZmyAccount(this.#storeData);
    this.#hasAirtime = isMainClass(this.#storeData);
    this.dispose = effect(() => {
      const isOpen = this.hasTwoKinds && !this.kind.value;
      const isBlocked = this.isChoiceBlocked.value;
      const code = this.selectedCode.value;
      untracked(() => {
        chosenWallet.set(this.#storeData, code);
        noteChosenAccount(container, code);
        settings.onChoiceChange?.(isBlocked, code, isOpen);
      });
    });
  }

  get #telcoOffered(): boolean {
    return this.#hasAirtime && (this.settings.addTelco ?? ['ALL', 'TELCO'].includes(this.#allowed.value));
  }

  /** Both kinds of account may pay: the customer picks one. */
  get hasTwoKinds(): boolean {
    const isTelcoOnly = this.settings.justTelco === true || this.#allowed.value === 'TELCO';
    return this.#telcoOffered && this.#hasMoneyAccount && !isTelcoOnly;
  }

  /** The customer has no account that may pay this. */
  get hasNone(): boolean {
    return !this.#telcoOffered && !this.#hasMoneyAccount;
  }

  /** Wallets are shown, and none of them is chosen. */
  get #hasOpenChoice(): boolean {
    return this.moneyLines.value.length > 0 && this.selectedCode.value === undefined;
  }

  /** Picks the kind of account for a customer who has no choice. All others pick it each time: airtime needs no PIN. */
  setup(): void {
    if (this.hasTwoKinds) return;
    if (this.#telcoOffered) this.#useKind('TELCO');
    else if (this.#hasMoneyAccount) this.#useKind('ZMY');
    else this.#useKind(undefined);
  }

  /** When the operator's rules come late: what is chosen stays if it may still pay. */
  changeRule(allowWallets: string | undefined): void {
    const rule = readRule(allowWallets);
    if (rule === this.#allowed.peek()) return;
    batch(() => {
      this.#allowed.value = rule;
      this.setup();
    });
  }

  selectWalletKind(kind: AccountKind): void {
    chosenKind.set(this.#storeData, kind);
    this.#useKind(kind);
  }

  /** Asks for the PIN if it has to. */
  showBalances(): void {
    void this.#load(() => this.#loadMoneyWallets());
  }

  /** Where the customer types it beside the accounts. */
  changeAmount(amount: number): void {
    if (amount === this.#amount) return;
    this.#amount = amount;
    const airtime = this.telcoLine.peek();
    batch(() => {
      if (airtime?.amount !== undefined)
        this.telcoLine.value = { ...airtime, disabled: !this.#canPay(airtime.amount) };
      if (this.kind.peek() === 'ZMY' && this.#loadedLines.length) this.#offer(this.#loadedLines)();
    });
  }

  selectLine(line: PayingAccount): void {
    if (!line.disabled) this.selectedCode.value = line.code;
  }

  #useKind(kind: AccountKind | undefined): void {
    if (kind === this.kind.peek()) return;
    batch(() => {
      this.kind.value = kind;
      this.selectedCode.value = kind === 'ZMY' ? this.#onlyWallet() : kind;
      void this.#load(async () => {
        if (kind === 'ZMY') return this.#setUpWallet();
        return kind && inTime(this.#loadTelcoWallet());
      });
    });
  }

  #onlyWallet(): string | undefined {
    const { checkBalance, walletCode } = this.settings;
    const [wallet, ...others] = this.#wallets.wallets.value;
    return wallet && !others.length && !checkBalance && walletCode !== '' ? String(wallet.code) : undefined;
  }

  /**
   * What a load has found counts only while no other has begun since: the customer may have changed the account. Nobody is
   * kept from paying by a balance that doesn't come.
   */
  async #load(findLines: () => Promise<(() => void) | undefined>): Promise<void> {
    const load = ++this.#newestLoad;
    let take: (() => void) | undefined;
    this.isLoading.value = true;
    try {
      take = await findLines();
    } catch (error) {
      debugLog('The paying accounts could not be loaded', error);
    }
    if (load !== this.#newestLoad) return;
    batch(() => {
      take?.();
      this.#nameAccount();
      this.isLoading.value = false;
    });
  }

  async #loadTelcoWallet(): Promise<() => void> {
    const { main } = await this.#telco.fetchAccountState();
    const amount = parseNumber(main.balance ?? '');
    const line = { code: 'TELCO', title: main.type, amount, expired: isOver(main) };
    return () => {
      this.telcoLine.value = { ...line, disabled: !this.#canPay(amount) };
    };
  }

  /** A payment asks for its own PIN in the end: asking for one here too would hide what is about to be paid. */
  async #setUpWallet(): Promise<(() => void) | undefined> {
    if (this.settings.walletCode === '') return undefined;
    if (this.settings.checkBalance) return this.#loadMoneyWallets();
    const balances = withKeptPin((pin) => this.#wallets.openBalances(pin));
    const known = await inTime(balances);
    if (known) return this.#offer(known.opened);
    const wallets = (await inTime(this.#wallets.findWallets())) ?? [];
    return this.#offer(
      wallets.map(({ code, name }) => ({ code: String(code), title: name, disabled: false })),
    );
  }

  async #loadMoneyWallets(): Promise<(() => void) | undefined> {
    const lines = await this.#wallets.askForBalances();
    return lines && this.#offer(lines);
  }

  /** One pays even when nothing can be found out about any: the customer is told which. */
  #nameAccount(): void {
    if (this.kind.peek() === 'TELCO') {
      this.telcoLine.value ??= { code: 'TELCO', title: translate('TELCO_ACCOUNT'), disabled: false };
    } else if (this.kind.peek() && !this.moneyLines.peek().length && this.settings.walletCode !== '') {
      this.#offer([{ code: mainWalletCode(), disabled: false }])();
    }
  }

  /** The main wallet comes first. */
  #offer(lines: readonly PayingAccount[]): () => void {
    const mainCode = mainWalletCode();
    const isMain = (line: PayingAccount) => line.code === mainCode;
    const offered = lines
      .filter(({ code }) => this.#isOffered(code, mainCode))
      .map((line) => ({ ...line, disabled: line.disabled || !this.#canPay(line.amount) }));
    return () => {
      this.#loadedLines = lines;
      this.moneyLines.value = [...offered.filter(isMain), ...offered.filter((line) => !isMain(line))];
      const able = this.moneyLines.value.filter((line) => !line.disabled);
      const ableOne = (wanted: string | undefined) => able.find(({ code }) => code === wanted);
      // What the customer has chosen stays for as long as it can pay.
      const chosen = ableOne(this.selectedCode.peek()) ?? ableOne(triedAccount(this.container)) ?? able[0];
      this.selectedCode.value = chosen?.code;
      this.moneyInsufficient.value = !chosen;
    };
  }

  #isOffered(code: string, mainCode: string): boolean {
    const wanted = this.settings.walletCode?.split(';');
    if (wanted && !wanted.includes(code)) return false;
    return code === mainCode || configValue('ALLOW_SUB_WALLET_FOR_PAYEMENT', 'boolean', true);
  }

  /** One whose balance is unknown may be tried. */
  #canPay(balance: number | undefined): boolean {
    return balance === undefined || (balance > 0 && balance >= this.#amount);
  }
}

/** "ALL", "TELCO" or "ZMY". */
function readRule(allowWallets: string | undefined): string {
  return allowWallets?.toUpperCase() || 'ALL';
}
