import { computed, effect, signal } from '@preact/signals';
import { readServiceState, type ServiceState } from '../../catalogue/states/ServiceState';
import type { ServiceStates } from '../../catalogue/states/ServiceStates';
import { isPaymentUnderWay } from '../../core/paymentUnderWay';
import type { DataMap } from '../../core/StoreData';

export type TransferSegment = 'MOBILE' | 'INTER_ACCOUNT';

const SERVICE_IDS: Readonly<Record<TransferSegment, string>> = {
  MOBILE: 'ZMY.SERVICES.MOBILE_P2P_MONEY',
  INTER_ACCOUNT: 'ZMY.SERVICES.INTER_WALLET_P2P_MONEY',
};

const OPEN = readServiceState({ state: 'open' });

/** Which kinds of transfer the operator offers, and which of them is shown. */
export class TransferServices {
  readonly selectedSegment = signal<TransferSegment>('MOBILE');
  readonly isLoading = signal(true);
  /** There is a choice only between services that the operator has set. */
  readonly hasChoice = computed(() =>
    Boolean(this.#stateOf('MOBILE').state && this.#stateOf('INTER_ACCOUNT').state),
  );
  readonly shown = computed(() =>
    this.#table || this.isLoading.value ? this.#stateOf(this.selectedSegment.value) : OPEN,
  );
  readonly dispose: () => void;

  constructor(private readonly states: ServiceStates) {
    this.dispose = effect(() => this.#leaveWhatIsGone());
  }

  /** After a while all is open until the operator says otherwise. */
  async loadTransferServiceStates(): Promise<void> {
    if (!this.states.table) await this.states.loadOnce();
    // An empty one may have been filled since. Nobody waits for that.
    else if (!this.#table) void this.states.loadServicesState();
    this.isLoading.value = false;
  }

  /** The operator may take a service off the table at any time. A transfer that is under way ends first. */
  #leaveWhatIsGone(): void {
    const shown = this.selectedSegment.value;
    const other = shown === 'MOBILE' ? 'INTER_ACCOUNT' : 'MOBILE';
    const isReplaced = !this.#stateOf(shown).state && this.#stateOf(other).state;
    if (isReplaced && !isPaymentUnderWay.value) this.selectedSegment.value = other;
  }

  /** Nothing for an empty one: an operator who has set nothing has closed nothing. */
  get #table(): DataMap | undefined {
    const { table } = this.states;
    return table && Object.keys(table).length ? table : undefined;
  }

  #stateOf(segment: TransferSegment): ServiceState {
    return readServiceState(this.#table?.[SERVICE_IDS[segment]]);
  }
}
