interface LaunchQueue {
  setConsumer(consumer: (launch: { targetURL?: string }) => void): void;
}

/**
 * Tells of links to the app that are tapped elsewhere while the installed app runs already. The link that starts the
 * app is simply its address.
 */
export function onIncomingLink(listener: (link: URL) => void): void {
  const { launchQueue } = window as { launchQueue?: LaunchQueue };
  let ownLaunch = performance.getEntriesByType('navigation')[0]?.name;
  launchQueue?.setConsumer(({ targetURL }) => {
    const isOwnLaunch = targetURL === ownLaunch;
    if (isOwnLaunch) ownLaunch = undefined;
    else if (targetURL) listener(new URL(targetURL));
  });
}
