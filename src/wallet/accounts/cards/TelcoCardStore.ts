import { signal } from '@preact/signals';
import type { LiveStateMap } from '../../../core/LiveStateMap';
import { translate } from '../../../core/translations/translate';
import { showErrorToast } from '../../../widgets/toasts/showErrorToast';
import type { TelcoAccount } from '../telco/TelcoAccount';

/** The airtime balance: hidden until the customer wants to see it, on every page alike. */
export class TelcoCardStore {
  readonly isLoading = signal(false);

  constructor(
    private readonly telco: TelcoAccount,
    private readonly liveState: LiveStateMap,
  ) {}

  get isRevealed(): boolean {
    return this.liveState.getLiveValue('telcoVisible') === true;
  }

  /** False when the balance could not be brought up to date. */
  async reloadTelcoBalance(): Promise<boolean> {
    if (!this.isRevealed) return true;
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
