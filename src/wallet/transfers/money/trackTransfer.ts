import { trackEvent } from '../../../backend/tracking';
import type { Road } from './Receiver';
import { HOME_CURRENCY } from './TransferOrder';

const EVENTS: Readonly<Record<Road, string>> = {
  home: 'make_mobile_money_transfer',
  otherNetwork: 'make_ott_money_transfer',
  abroad: 'make_irt_money_transfer',
};

/** Each amount is told twice: under the transfer's own name, and among all purchases. */
export function trackTransfer(road: Road, amount: number, { failure }: { failure?: string } = {}): void {
  const event = EVENTS[road];
  if (failure !== undefined) {
    trackEvent(`failed_${event}`, { message: failure });
    return;
  }
  const sum = { value: amount, currency: HOME_CURRENCY };
  trackEvent(event, { amount, ...sum });
  trackEvent('purchase', { ...sum, canal: 'ZMY', event });
}
