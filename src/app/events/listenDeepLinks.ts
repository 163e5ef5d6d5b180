import { effect } from '@preact/signals';
import type { Navigator } from '../../core/navigation/Navigator';
import { onForegroundChange } from '../../platform/foreground';
import { onIncomingLink } from '../../platform/incomingLinks';
import { followLink } from './followLink';

/**
 * Opens what links from outside mean, once the customer looks at the app and has finished what must not be interrupted,
 * such as a payment: then only the last one counts.
 */
export function listenDeepLinks(navigator: Navigator): void {
  let pending: URL | undefined;
  const runPendingDeepLink = () => {
    if (!pending || navigator.isHeld || document.visibilityState === 'hidden') return;
    const link = pending;
    pending = undefined;
    void followLink(link);
  };
  onIncomingLink((link) => {
    pending = link;
    runPendingDeepLink();
  });
  onForegroundChange(runPendingDeepLink);
  effect(() => {
    if (!navigator.isHeld) queueMicrotask(runPendingDeepLink);
  });
}
