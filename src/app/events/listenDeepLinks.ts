import { effect } from '@preact/signals';
import type { Navigator } from '../../core/navigation/Navigator';
import { isAskedAt } from '../../payment/openQuestions';
import { whenFree } from '../../payment/whenFree';
import { onForegroundChange } from '../../platform/foreground';
import { onIncomingLink } from '../../platform/incomingLinks';
import { followLink } from './followLink';

/**
 * Opens what links from outside mean, once the customer looks at the app and has finished what must not be interrupted,
 * such as a payment: then only the last one counts.
 */
export function listenDeepLinks(navigator: Navigator): void {
  let pending: URL | undefined;
  const isDue = () => pending !== undefined && document.visibilityState !== 'hidden';
  const runPendingDeepLink = async () => {
    if (isDue()) await whenFree(navigator);
    if (!pending || !isDue()) return;
    const link = pending;
    pending = undefined;
    await followLink(link);
  };
  // Home may get to it first: once the link could open, the question has been answered.
  effect(() => {
    if (isAskedAt(pending?.pathname ?? '')) pending = undefined;
  });
  onIncomingLink((link) => {
    // The question stands there already: the notification only brings it to the front.
    if (isAskedAt(link.pathname)) return;
    pending = link;
    void runPendingDeepLink();
  });
  onForegroundChange(() => void runPendingDeepLink());
}
