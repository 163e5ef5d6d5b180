import { numberOf } from '../../../core/values/fieldReaders';
import type { TicketModel } from '../../catalogue/events/TicketModel';

/** How many of the doors a ticket has passed. */
export function levelOf({ validationState }: TicketModel): number {
  return numberOf(validationState) ?? 0;
}
