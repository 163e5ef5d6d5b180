import { openRoute } from '../../../core/navigation/navigation';
import type { TicketModel } from './TicketModel';
import type { TicketPass } from './TicketPass';

/** What the customer wants of an event. */
export interface TicketOrder {
  event: TicketModel;
  /** Those with at least one; all of them where the event is free. */
  passes: readonly { pass: TicketPass; count: number }[];
  total: number;
  isFree: boolean;
  /** Another number that gets the tickets, in eight digits. */
  beneficiary?: string;
}

/** Tickets can't be bought yet. */
export async function buyTickets(_order: TicketOrder): Promise<void> {
  await openRoute('/marketplace/my-tickets');
}
