import { signal } from '@preact/signals';
import { isToldByApp } from '../../backend/isToldByApp';
import { isWrongPin } from '../../backend/isWrongPin';
import { reasonOf } from '../../backend/reasonOf';
import { attempt } from '../../core/attempt';
import { debugLog } from '../../core/debugLog';
import { Kept } from '../../core/Kept';
import type { StoreData } from '../../core/StoreData';
import { readRows } from '../../core/values/fieldReaders';
import { checkPin } from '../../session/pin/checkPin';
import { BalancesRefused } from './BalancesRefused';
import { mainWalletCode } from './mainWalletCode';
import { readBalances, type WalletBalance } from './WalletBalance';
import type { WalletService } from './WalletService';

const keptAccounts = new Kept<WalletBalance[], string>('walletAccounts', (stored) =>
  readBalances(readRows(JSON.parse(String(stored ?? '[]')), (row) => row)),
);

type AccountsLoadResult = { type: 'loaded' } | { type: 'failed'; message: string };

/** The main wallet as an account to move money to and from a bank. */
export class MainAccountStore {
  readonly accounts = signal<readonly WalletBalance[]>([]);

  constructor(
    private readonly storeData: StoreData,
    private readonly wallets: WalletService,
  ) {}

  /**
   * What was stored at the last visit shows as soon as the PIN is accepted, and is then brought up to date without a
   * word. Fails after a wrong PIN, which can be typed again, and after a refusal for which there may be a way out.
   */
  async loadWallets(pin: string): Promise<AccountsLoadResult> {
    const stored = this.#storedAccounts();
    try {
      if (!stored.length) await this.#fetchWalletAccounts(pin);
      else {
        await checkPin(this.storeData.ownNumber, pin);
        this.accounts.value = stored;
        void attempt(() => this.#fetchWalletAccounts(pin));
      }
      return { type: 'loaded' };
    } catch (error) {
      if (isWrongPin(error) || isToldByApp(error) || error instanceof BalancesRefused) throw error;
      debugLog('The main account could not be loaded', error);
      return { type: 'failed', message: explain(error) };
    }
  }

  async #fetchWalletAccounts(pin: string): Promise<void> {
    const accounts = onlyMain(await this.wallets.refreshBalances(pin, { showErrors: false }));
    // In the back end's words: published pages read it, too.
    const rows = accounts.map(({ title: name, amount: balance, ...rest }) => ({ ...rest, name, balance }));
    await this.storeData.keepForCustomer(keptAccounts.as(JSON.stringify(rows)));
    if (!accounts.length) throw new Error('The answer lacks the main wallet');
    this.accounts.value = accounts;
  }

  #storedAccounts(): WalletBalance[] {
    try {
      return keptAccounts.in(this.storeData);
    } catch (error) {
      debugLog('The stored accounts are left aside', error);
      return [];
    }
  }
}

function onlyMain(lines: readonly WalletBalance[]): WalletBalance[] {
  return lines.filter((line) => line.code === mainWalletCode());
}

function explain(error: unknown): string {
  return reasonOf(error, 'FINANCIAL_SERVICES', 'FINANCIAL_SERVICES.GET_WALLETS_ERROR');
}
