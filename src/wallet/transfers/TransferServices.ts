import { computed, signal } from '@preact/signals';
import { parseServiceState, type ServiceState } from '../../catalogue/states/ServiceState';
import type { ServiceStates } from '../../catalogue/states/ServiceStates';

export type TransferSegment = 'MOBILE' | 'INTER_ACCOUNT';

const SERVICE_IDS: Readonly<Record<TransferSegment, string>> = {
  MOBILE: 'ZMY.SERVICES.MOBILE_P2P_MONEY',
  INTER_ACCOUNT: 'ZMY.SERVICES.INTER_WALLET_P2P_MONEY',
};

const OPEN = parseServiceState({ state: 'open' });

/** Which kinds of transfer the operator offers, and which of them is shown. */
export class TransferServices {
  readonly selectedSegment = signal<TransferSegment>('MOBILE');
  readonly isLoading = signal(true);
  /** There is a choice only between services that the operator has set. */
  readonly hasChoice = computed(() =>
    Boolean(this.#stateOf('MOBILE').state && this.#stateOf('INTER_ACCOUNT').state),
  );
  /** Without a table nothing is closed. */
  readonly shown = computed(() =>
    this.states.table || this.isLoading.value ? this.#stateOf(this.selectedSegment.value) : OPEN,
  );

  constructor(private readonly states: ServiceStates) {}

  async loadTransferServiceStates(): Promise<void> {
    if (!Object.keys(this.states.table ?? {}).length) await this.states.loadServicesState();
    this.isLoading.value = false;
    if (this.states.table && !this.#stateOf('MOBILE').state) this.selectedSegment.value = 'INTER_ACCOUNT';
  }

  #stateOf(segment: TransferSegment): ServiceState {
    return parseServiceState(this.states.table?.[SERVICE_IDS[segment]]);
  }
}
