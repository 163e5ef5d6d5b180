import { useCallback, useErrorBoundary, useLayoutEffect, useState } from 'preact/hooks';
import { debugLog } from '../../core/debugLog';
import type { PageComponent, PageProps, PageSpec } from '../../core/navigation/route';
import { translate } from '../../core/translations/translate';
import { restartIfOnline } from '../../platform/restartIfOnline';
import { ActionButton } from '../sheets/ActionButton';
import { SlowNetworkNote } from '../wait/SlowNetworkNote';
import { Spinner } from '../wait/Spinner';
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
    if (!(await load())) await restartIfOnline();
  };

  // Before the first drawing is seen: a page whose code is here already leaves no gap.
  useLayoutEffect(() => void load(), [load]);
  useErrorBoundary((error) => {
    reportError(error);
    setState({ is: 'broken' });
  });

  if (state.is === 'ready') return <state.Page {...pageProps} {...spec.settings} />;
  return (
    <div class={styles.waiting} role="status">
      {state.is === 'loading' ? (
        <div class={styles.late}>
          <Spinner />
          <SlowNetworkNote />
        </div>
      ) : (
        <>
          <p>
            {translate(state.is === 'broken' ? 'PAGE_BROKEN' : 'NETWORK_COMPONENT.FAILED_TO_ACCESS_INTERNET')}
          </p>
          <ActionButton label={translate('TRY_AGAIN')} onTap={retry} filled />
        </>
      )}
    </div>
  );
}
