import { signal } from '@preact/signals';
import { askForSystemNotifications, readNotificationPermission } from '../platform/systemNotifications';

/** Whether messages may come among the phone's own notifications: "default" until the customer has said yes or no. */
export const alertPermission = signal(readNotificationPermission());

/** It can also be changed in the browser's settings. */
export function refreshAlertPermission(): void {
  alertPermission.value = readNotificationPermission();
}

export async function askForAlerts(): Promise<void> {
  await askForSystemNotifications();
  refreshAlertPermission();
}
