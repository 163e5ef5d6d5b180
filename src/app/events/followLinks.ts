import { onForegroundChange } from '../../platform/foreground';
import { onIncomingLink } from '../../platform/incomingLinks';

/** Opens what links from outside mean, once the customer looks at the app: then only the last one counts. */
export function followLinks(): void {
  let pending: URL | undefined;
  const openPending = async () => {
    if (!pending || document.visibilityState === 'hidden') return;
    const link = pending;
    pending = undefined;
    const { handleDeepLink } = await import('../../catalogue/links/handleDeepLink');
    await handleDeepLink(link);
  };
  onIncomingLink((link) => {
    pending = link;
    void openPending();
  });
  onForegroundChange(() => void openPending());
}
