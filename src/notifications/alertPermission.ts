import { signal } from '@preact/signals';
import { container } from '../core/Container';
import { wantsAlerts } from '../core/customer';
import { StoreData } from '../core/StoreData';
import { askForSystemNotifications, readNotificationPermission } from '../platform/systemNotifications';

/** The phone's own answer, which holds for all who use it. */
const phonePermission = signal(readNotificationPermission());

/** Whether messages may come among the phone's own notifications: "default" until this customer has said yes or no. */
export function alertPermission(): NotificationPermission {
  const isAllowed = phonePermission.value === 'granted';
  return isAllowed && !wantsAlerts.in(container.get(StoreData)) ? 'default' : phonePermission.value;
}

/** It can also be changed in the browser's settings. */
export function refreshAlertPermission(): void {
  phonePermission.value = readNotificationPermission();
}

export async function askForAlerts(): Promise<void> {
  await askForSystemNotifications();
  refreshAlertPermission();
  const isAllowed = phonePermission.peek() === 'granted';
  if (isAllowed) await container.get(StoreData).keepForCustomer(wantsAlerts.as(true));
}
