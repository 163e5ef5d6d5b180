interface LaunchQueue {
  setConsumer(consumer: (launch: { targetURL?: string }) => void): void;
}

/** What the app's icon opens: a launch with this address only brings the running app to the front. */
const ICON = '/';

/**
 * Tells of links to the app that are tapped elsewhere while the installed app runs already, and of notifications. The
 * link that starts the app is simply its address.
 */
export function onIncomingLink(listener: (link: URL) => void): void {
  const { launchQueue } = window as { launchQueue?: LaunchQueue };
  let ownLaunch = performance.getEntriesByType('navigation')[0]?.name;
  launchQueue?.setConsumer(({ targetURL }) => {
    const isOwnLaunch = targetURL === ownLaunch;
    if (isOwnLaunch) ownLaunch = undefined;
    else if (targetURL && new URL(targetURL).pathname !== ICON) listener(new URL(targetURL));
  });
  navigator.serviceWorker?.addEventListener('message', ({ data }) =>
    listener(new URL(data, location.origin)),
  );
}

/** Else the app was open before: its address may be the last page of somebody who has signed out in another tab. */
export function isStartedByLink(): boolean {
  const [start] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  return start?.type === 'navigate';
}
