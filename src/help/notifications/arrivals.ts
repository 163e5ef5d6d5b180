import { signal } from '@preact/signals';

/** How many messages have been pushed since the app started. An inbox that is open loads the new ones. */
export const arrivals = signal(0);
