import { signal } from '@preact/signals';
import type { LiveStateMap } from '../../../core/LiveStateMap';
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

  async start(): Promise<void> {
    if (!this.isRevealed) return;
    this.isLoading.value = true;
    await this.telco.loadTelcoBalance();
    this.isLoading.value = false;
  }

  async toggleRevealed(): Promise<void> {
    this.liveState.setLiveValue('telcoVisible', !this.isRevealed);
    await this.start();
  }
}
