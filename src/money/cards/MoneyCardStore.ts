import { computed, signal } from '@preact/signals';
import { configValue } from '../../backend/configValue';
import { reasonOf } from '../../backend/reasonOf';
import { trackEvent } from '../../backend/tracking';
import { debugLog } from '../../core/debugLog';
import { rememberPage } from '../../core/navigation/navigation';
import type { StoreData } from '../../core/StoreData';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import { BalancesRefused } from '../balances/BalancesRefused';
import { balancesWish, type WalletService } from '../balances/WalletService';

/** The balances of the money account, which only the PIN uncovers. Every card on every page shows or hides them alike. */
export class MoneyCardStore {
  readonly isLoading = signal(false);
  /** The list of the other wallets is open. */
  readonly isExpanded = signal(false);
  /** Never while the main balance is unknown: then there is nothing true to show. */
  readonly isRevealed = computed(
    () => this.wallets.areBalancesWanted && !this.isLoading.value && this.wallets.mainBalance !== undefined,
  );

  constructor(
    private readonly wallets: WalletService,
    private readonly storeData: StoreData,
  ) {}

  async start(): Promise<void> {
    const opensItself = configValue('LOAD_ZMY_BALANCE_IMMEDIATELY', 'boolean', false);
    if (opensItself && balancesWish.in(this.storeData) !== false) await this.#revealBalances();
  }

  async toggleBalances(): Promise<void> {
    if (this.isRevealed.value) balancesWish.set(this.storeData, false);
    else if (await this.#revealBalances()) balancesWish.set(this.storeData, true);
  }

  async showBalance(): Promise<void> {
    this.isExpanded.value = !this.isExpanded.value;
    if (!this.isExpanded.value || this.wallets.balances.value.length) return;
    if (await this.#revealBalances()) balancesWish.set(this.storeData, null);
  }

  async #revealBalances(): Promise<boolean> {
    if (this.isLoading.value) return false;
    this.isLoading.value = true;
    const isStillThere = rememberPage();
    try {
      if (await this.wallets.askForBalances()) {
        if (!this.wallets.mainBalance) throw new TypeError('The main balance can’t be read');
        this.wallets.balanceShown.value = true;
        trackEvent('show_zmy_balance');
        return true;
      }
    } catch (error) {
      debugLog('The balances stay hidden', error);
      // What the back end has against the PIN or the account is told already.
      if (!(error instanceof BalancesRefused) && isStillThere()) {
        showErrorToast(reasonOf(error, 'FINANCIAL_SERVICES', 'FINANCIAL_SERVICES.GET_WALLETS_ERROR'));
      }
    } finally {
      this.isLoading.value = false;
    }
    this.#hide();
    return false;
  }

  #hide(): void {
    balancesWish.set(this.storeData, false);
    this.wallets.balanceShown.value = false;
    this.isExpanded.value = false;
  }
}
