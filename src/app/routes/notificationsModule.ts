/*
 * Makes a table of one row, whose page loads on demand.
 */
import { moduleOf, page } from './rows';

export const notificationsModule = moduleOf({
  '': page('/', () => import('../../notifications/NotificationsPage').then((it) => it.NotificationsPage)),
});
