import { signal } from '@preact/signals';

/** From the last look to the receipt. Nothing that opens by itself may come in between. */
export const isPaymentUnderWay = signal(false);

/** From the sending to the receipt: until then nothing may take the page away. */
export const isPaymentSent = signal(false);
