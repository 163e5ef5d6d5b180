import { trackEvent } from '../backend/tracking';

/** Each payment is told twice: under its own name, and among all purchases. */
export function trackPayment(
  event: string,
  amount: number,
  details: Readonly<Record<string, string>> = {},
): void {
  const sum = { value: amount, currency: 'BWP' };
  trackEvent(event, { amount, ...sum, ...details });
  trackEvent('purchase', { ...sum, canal: 'ZMY', event });
}
