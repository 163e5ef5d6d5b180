import type { ComponentChildren } from 'preact';
import { useCallback, useErrorBoundary, useLayoutEffect, useState } from 'preact/hooks';
import { noteLoss } from '../../backend/networkReturns';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { Navigator } from '../../core/navigation/Navigator';
import { backOrHome, isInSight } from '../../core/navigation/navigation';
import type { Layer } from '../../core/navigation/PageStack';
import { isRestingPlace } from '../../core/navigation/restingPlaces';
import type { PageComponent, PageSpec } from '../../core/navigation/route';
import { translate } from '../../core/translations/translate';
import { whenTrue } from '../../core/whenTrue';
import { isReleaseOut } from '../../platform/release';
import { restartFresh } from '../../platform/restartFresh';
import { ActionButton } from '../sheets/ActionButton';
import { PageSpinner } from '../wait/PageSpinner';
import { useEntry } from './EntryContext';
import styles from './PageView.module.css';
import { useLaterTry } from './useLaterTry';

/** What keeps a page from being shown, with the text that says so. */
const PROBLEMS = {
  unreachable: 'NETWORK_COMPONENT.FAILED_TO_ACCESS_INTERNET',
  outdated: 'PAGE_OUTDATED',
  broken: 'PAGE_BROKEN',
};

type Problem = keyof typeof PROBLEMS;
type PageState = { is: 'loading' | Problem } | { is: 'ready'; Page: PageComponent };

interface PageViewProps {
  spec: PageSpec;
  pageProps?: object;
  /** Shows while the code is on its way, in place of the usual sign. */
  meanwhile?: ComponentChildren;
}

/**
 * Fetches the code of a page, or of a part of one, at the first visit. What can't be had, or breaks down, leaves the rest
 * of the app alone. Code that is late may find another page in front: it waits until its own is in sight again, since many
 * pages begin with a question, such as the one for the PIN.
 */
export function PageView({ spec, pageProps, meanwhile }: PageViewProps) {
  const { handle } = useEntry();
  const [state, setState] = useState<PageState>({ is: 'loading' });

  const load = useCallback(async () => {
    setState({ is: 'loading' });
    try {
      const Page = await spec.load();
      await whenTrue(() => isInSight(handle) || !handle.isOpen);
      setState({ is: 'ready', Page });
      return true;
    } catch (error) {
      debugLog('A page could not be loaded', error);
      setState({ is: await findProblem() });
      return false;
    }
  }, [spec]);

  const retry = async () => {
    if (!(await load())) await restartFresh();
  };
  // Browsers may need a new start for it, which only a tap may ask for where something beneath would be lost.
  useLaterTry(state.is === 'unreachable', () => (isAllElseAtRest(handle) ? retry() : load()));

  // Before the first drawing is seen: a page whose code is here already leaves no gap.
  useLayoutEffect(() => void load(), [load]);
  useErrorBoundary((error) => {
    reportError(error);
    setState({ is: 'broken' });
  });

  if (state.is === 'ready') return <state.Page {...pageProps} {...spec.settings} />;
  if (state.is === 'loading' && meanwhile !== undefined) return meanwhile;
  const { canGoBack, currentPage } = container.get(Navigator);
  return (
    <div class={styles.waiting} role="status">
      {state.is === 'loading' ? (
        <div class={styles.late}>
          <PageSpinner />
        </div>
      ) : (
        <>
          <p>{translate(PROBLEMS[state.is])}</p>
          <div class={styles.ways}>
            {(canGoBack || !isRestingPlace(currentPage?.address)) && (
              <ActionButton label={translate('BACK')} onTap={backOrHome} />
            )}
            <ActionButton
              label={translate(state.is === 'outdated' ? 'RESTART' : 'TRY_AGAIN')}
              onTap={retry}
              filled
            />
          </div>
        </>
      )}
    </div>
  );
}

function isAllElseAtRest(page: Layer<unknown>): boolean {
  const entries = container.get(Navigator).entries.peek();
  return entries.every(({ handle, address }) => handle === page || isRestingPlace(address));
}

/** After a release the host no longer has the code of the one before. */
async function findProblem(): Promise<Problem> {
  try {
    return (await isReleaseOut()) ? 'outdated' : 'broken';
  } catch (error) {
    debugLog('The host can not be reached', error);
    noteLoss();
    return 'unreachable';
  }
}
