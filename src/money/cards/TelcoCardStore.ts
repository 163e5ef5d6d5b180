import { signal } from '@preact/signals';
import { rememberPage } from '../../core/navigation/navigation';
import { numberOf } from '../../core/values/fieldReaders';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import type { TelcoAccount } from '../telco/TelcoAccount';

/** The airtime balance, on every page alike. */
export class TelcoCardStore {
  readonly isLoading = signal(false);
  /** The balance that is shown, if any, may be an old one. */
  readonly hasFailed = signal(false);

  constructor(private readonly telco: TelcoAccount) {}

  get amount(): number | undefined {
    return numberOf(this.telco.mainBalance?.balance);
  }

  /** Never while the balance is unknown: then there is nothing true to show. */
  get isRevealed(): boolean {
    return this.telco.isBalanceWanted && this.amount !== undefined;
  }

  /** Gives the reason when the balance could not be brought up to date. */
  async reloadTelcoBalance(): Promise<string | undefined> {
    if (!this.telco.isBalanceWanted) return undefined;
    this.isLoading.value = true;
    const problem = await this.telco.loadTelcoBalance();
    this.isLoading.value = false;
    this.hasFailed.value = problem !== undefined;
    return problem;
  }

  async toggleRevealed(): Promise<void> {
    this.telco.isBalanceWanted = !this.isRevealed;
    const updated = this.#updateShown();
    // What is known shows at once, and can be hidden again while a newer answer is on its way.
    if (!this.isRevealed) await updated;
  }

  async #updateShown(): Promise<void> {
    const isStillThere = rememberPage();
    const problem = await this.reloadTelcoBalance();
    if (problem && this.telco.isBalanceWanted && isStillThere()) showErrorToast(problem);
  }
}
