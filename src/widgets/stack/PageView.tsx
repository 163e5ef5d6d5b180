import { useCallback, useEffect, useErrorBoundary, useState } from 'preact/hooks';
import { debugLog } from '../../core/debugLog';
import type { PageComponent, PageProps, PageSpec } from '../../core/navigation/route';
import { translate } from '../../core/translations/translate';
import { checkInternet } from '../../platform/checkInternet';
import styles from './PageView.module.css';

type PageState = { is: 'loading' | 'unreachable' | 'broken' } | { is: 'ready'; Page: PageComponent };

/** Fetches a page's code at the first visit. A page that can't be had, or breaks down, leaves the rest of the app alone. */
export function PageView({ spec, pageProps }: { spec: PageSpec; pageProps: PageProps }) {
  const [state, setState] = useState<PageState>({ is: 'loading' });

  const load = useCallback(async () => {
    setState({ is: 'loading' });
    try {
      setState({ is: 'ready', Page: await spec.load() });
      return true;
    } catch (error) {
      debugLog('A page could not be loaded', error);
      setState({ is: 'unreachable' });
      return false;
    }
  }, [spec]);

  const retry = async () => {
    // Older browsers never ask again for a script that once failed to come, until the app starts anew.
    if (!(await load()) && (await checkInternet())) location.reload();
  };

  useEffect(() => void load(), [load]);
  useErrorBoundary((error) => {
    reportError(error);
    setState({ is: 'broken' });
  });

  if (state.is === 'ready') return <state.Page {...pageProps} {...spec.settings} />;
  return (
    <div class={styles.waiting} role="status">
      {state.is === 'loading' ? (
        <span class={styles.spinner} />
      ) : (
        <>
          <p>
            {translate(state.is === 'broken' ? 'PAGE_BROKEN' : 'NETWORK_COMPONENT.FAILED_TO_ACCESS_INTERNET')}
          </p>
          <button type="button" class={styles.retry} onClick={retry}>
            {translate('TRY_AGAIN')}
          </button>
        </>
      )}
    </div>
  );
}
