import { signal } from '@preact/signals';

/** Counts up whenever there may be new messages: an inbox that is open loads them. */
export const arrivals = signal(0);
