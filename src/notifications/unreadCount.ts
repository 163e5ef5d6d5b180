import { Live } from '../core/Live';
import { numberOf } from '../core/values/fieldReaders';

/** How many messages the customer has not read yet. */
export const unreadCount = new Live('unreadNotification', (held) => numberOf(held) ?? 0);
