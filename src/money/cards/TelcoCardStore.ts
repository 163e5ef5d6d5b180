import { signal } from '@preact/signals';
import type { LiveStateMap } from '../../core/LiveStateMap';
import { translate } from '../../core/translations/translate';
import { numberOf } from '../../core/values/fieldReaders';
import { showErrorToast } from '../../widgets/toasts/showErrorToast';
import type { TelcoAccount } from '../telco/TelcoAccount';

/** The airtime balance: hidden until the customer wants to see it, on every page alike. */
export class TelcoCardStore {
  readonly isLoading = signal(false);

  constructor(
    private readonly telco: TelcoAccount,
    private readonly liveState: LiveStateMap,
  ) {}

  get amount(): number | undefined {
    return numberOf(this.telco.mainBalance?.balance);
  }

  /** Never while the balance is unknown: then there is nothing true to show. */
  get isRevealed(): boolean {
    return this.#isWanted && this.amount !== undefined;
  }

  get #isWanted(): boolean {
    return this.liveState.getLiveValue('telcoVisible') === true;
  }

  /** False when the balance could not be brought up to date. */
  async reloadTelcoBalance(): Promise<boolean> {
    if (!this.#isWanted) return true;
    this.isLoading.value = true;
    const isFresh = await this.telco.loadTelcoBalance();
    this.isLoading.value = false;
    return isFresh;
  }

  async toggleRevealed(): Promise<void> {
    this.liveState.setLiveValue('telcoVisible', !this.isRevealed);
    if (!(await this.reloadTelcoBalance())) showErrorToast(translate('ERROR_WHILE_OPERATION'));
  }
}
