import type { MoneyOutcome } from '../backend/postMoney';

/** How a payment ends for its page, once the customer has been told. */
export type PaymentEnd = MoneyOutcome['outcome'] | 'cancelled';
