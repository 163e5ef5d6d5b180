interface SystemNotification {
  title: string;
  body: string;
  /** The page of the app that a tap opens. */
  address: string;
}

/** Browsers let a page ask only when the customer has just tapped something. */
export async function askForSystemNotifications(): Promise<void> {
  if ('Notification' in window && Notification.permission === 'default') {
    await Notification.requestPermission();
  }
}

/** Among the phone's own notifications, for customers who look at something else. Nothing where they don't want that. */
export async function showSystemNotification(notification: SystemNotification): Promise<void> {
  if (!('Notification' in window) || Notification.permission !== 'granted') return;
  const { title, body, address } = notification;
  // Phones take them from the app's worker only; `public/notifications.js` there answers the tap.
  const worker = await navigator.serviceWorker?.getRegistration();
  await worker?.showNotification(title, {
    body,
    icon: '/assets/app-icon-192.png',
    tag: address,
    data: { address },
  });
}

/** Those that still wait to be read. */
export async function closeSystemNotifications(): Promise<void> {
  const worker = await navigator.serviceWorker?.getRegistration();
  for (const notification of (await worker?.getNotifications()) ?? []) notification.close();
}
