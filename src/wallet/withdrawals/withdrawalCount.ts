import { Live } from '../../core/Live';
import { numberOf } from '../../core/values/fieldReaders';

/** How many withdrawals wait for the customer's word. */
export const withdrawalCount = new Live('pendingCashout', (held) => numberOf(held) ?? 0);
