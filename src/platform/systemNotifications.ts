/** What `public/notifications.js`, in the app's worker, takes. */
interface Announcement {
  identifier: string;
  title: string;
  body: string;
  payload: object;
  language: string;
  /** Whether the customer has seen it in the app. */
  isTold: boolean;
}

/** "default" before the customer has said yes or no. On iPhones only installed apps can ask. */
export function readNotificationPermission(): NotificationPermission {
  return 'Notification' in globalThis ? Notification.permission : 'denied';
}

/** Browsers let a page ask only when the customer has just tapped something. */
export async function askForSystemNotifications(): Promise<void> {
  await Notification.requestPermission();
}

/**
 * Lets a message appear among the phone's own notifications, for customers who look at something else. One that they know
 * already doesn't come there later, either, when the browser's server brings it, too.
 */
export async function announceOnPhone(announcement: Announcement): Promise<void> {
  const worker = await findWorkerIfAllowed();
  worker?.active?.postMessage(announcement);
}

export function canReachClosedApp(): boolean {
  return 'PushManager' in globalThis;
}

/**
 * Where the phone can be reached while the app is closed; nothing where the phone can't or the customer doesn't want
 * that. `key` is the operator's: nobody else can push anything there.
 */
export async function openPushAddress(key: string): Promise<PushSubscription | undefined> {
  const worker = await findWorkerIfAllowed();
  if (!worker?.pushManager) return undefined;
  const subscribe = () => worker.pushManager.subscribe({ userVisibleOnly: true, applicationServerKey: key });
  try {
    return await subscribe();
  } catch (error) {
    // The operator had another key when this phone was first reached.
    if ((error as DOMException).name !== 'InvalidStateError') throw error;
    await closePushAddress(worker);
    return subscribe();
  }
}

/** Those that still wait to be read, or only those about one page of the app. */
export async function closeSystemNotifications(address?: string): Promise<void> {
  const worker = await navigator.serviceWorker?.getRegistration();
  for (const notification of (await worker?.getNotifications({ tag: address })) ?? []) notification.close();
}

/** The next customer of this phone gets none of this one's: neither those that still wait to be read nor new ones. */
export async function endSystemNotifications(): Promise<void> {
  const worker = await navigator.serviceWorker?.getRegistration();
  worker?.active?.postMessage({ isOver: true });
  await closeSystemNotifications();
  if (worker) await closePushAddress(worker);
}

async function closePushAddress({ pushManager }: ServiceWorkerRegistration): Promise<void> {
  await (await pushManager?.getSubscription())?.unsubscribe();
}

/** At the first visit it may take a while: the worker first fetches what it keeps. */
async function findWorkerIfAllowed(): Promise<ServiceWorkerRegistration | undefined> {
  return readNotificationPermission() === 'granted' ? navigator.serviceWorker?.ready : undefined;
}
