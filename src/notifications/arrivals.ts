import { signal } from '@preact/signals';

/** Counts up whenever there may be new messages: an inbox that is open loads them. */
export const arrivals = signal(0);

/** Counts up whenever the line opens on which they come: of those that came before nobody has been told. */
export const lineOpenings = signal(0);
