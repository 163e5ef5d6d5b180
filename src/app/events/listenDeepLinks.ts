import { onForegroundChange } from '../../platform/foreground';
import { onIncomingLink } from '../../platform/incomingLinks';

/** Opens what links from outside mean, once the customer looks at the app: then only the last one counts. */
export function listenDeepLinks(): void {
  let pending: URL | undefined;
  const runPendingDeepLink = async () => {
    if (!pending || document.visibilityState === 'hidden') return;
    const link = pending;
    pending = undefined;
    const { handleDeeplink } = await import('../../catalogue/links/handleDeeplink');
    await handleDeeplink(link);
  };
  onIncomingLink((link) => {
    pending = link;
    void runPendingDeepLink();
  });
  onForegroundChange(() => void runPendingDeepLink());
}
