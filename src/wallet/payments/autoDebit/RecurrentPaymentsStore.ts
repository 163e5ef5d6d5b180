import { computed, signal } from '@preact/signals';
import { debugLog } from '../../../core/debugLog';
import { groupTransactionsByDay } from '../../accounts/history/groupTransactionsByDay';
import type { AutoDebitRepository } from './AutoDebitRepository';
import { explainFailure } from './explainFailure';
import type { Mandate } from './Mandate';

/** The customer's recurrent payments, by the day on which they are due. */
export class RecurrentPaymentsStore {
  readonly isLoading = signal(true);
  /** Why there is nothing to show, for the customer. */
  readonly problem = signal<string | undefined>(undefined);
  readonly #mandates = signal<readonly Mandate[]>([]);
  readonly days = computed(() =>
    groupTransactionsByDay(this.#mandates.value, ({ paymentDate }) => paymentDate),
  );

  constructor(private readonly repository: AutoDebitRepository) {}

  loadMandates = async (): Promise<void> => {
    this.isLoading.value = true;
    this.problem.value = undefined;
    try {
      this.#mandates.value = await this.repository.fetchMandates();
    } catch (error) {
      debugLog('The recurrent payments could not be loaded', error);
      this.#mandates.value = [];
      this.problem.value = explainFailure(error, 'AUTO_DEBIT_PAGE.ERROR_WHILE_LOADING');
    }
    this.isLoading.value = false;
  };
}
