import type { ComponentChildren } from 'preact';
import { useCallback, useErrorBoundary, useLayoutEffect, useState } from 'preact/hooks';
import { noteAnswer, noteLoss } from '../../backend/networkReturns';
import { container } from '../../core/Container';
import { debugLog } from '../../core/debugLog';
import { Navigator } from '../../core/navigation/Navigator';
import { backOrHome, isInSight, rememberTop } from '../../core/navigation/navigation';
import { isNothingBegun, isRestingPlace } from '../../core/navigation/restingPlaces';
import type { PageComponent, PageSpec } from '../../core/navigation/route';
import { isPaymentSent, isPaymentUnderWay } from '../../core/paymentUnderWay';
import { StoreData } from '../../core/StoreData';
import { translate } from '../../core/translations/translate';
import { pause } from '../../core/values/pause';
import { whenTrue } from '../../core/whenTrue';
import { hasJustRestarted } from '../../platform/lastStart';
import { isReleaseOut } from '../../platform/release';
import { restartApp } from '../../platform/restartApp';
import { restartFresh } from '../../platform/restartFresh';
import { ActionButton } from '../sheets/ActionButton';
import { PageSpinner } from '../wait/PageSpinner';
import { useEntry } from './EntryContext';
import styles from './PageView.module.css';
import { useLaterTry } from './useLaterTry';

/** Networks that have just returned often go once more, and the app restarts by itself only once. */
const SETTLING_MS = 2000;

/** What keeps a page from being shown, with the text that says so, and whether only a new start of the app helps. */
const PROBLEMS = {
  unreachable: { text: 'NETWORK_COMPONENT.FAILED_TO_ACCESS_INTERNET', needsRestart: false },
  /** The host answers again, but most browsers ask only once in a run for a file. */
  lost: { text: 'PAGE_LOST', needsRestart: true },
  outdated: { text: 'PAGE_OUTDATED', needsRestart: true },
  broken: { text: 'PAGE_BROKEN', needsRestart: false },
};

/** Pages whose code has come. To ask for it again would take a moment all the same, with a blank screen. */
const arrived = new WeakMap<PageSpec['load'], PageComponent>();

/** Whoever opens the page later sees it at once. */
export async function fetchPageCode({ load }: PageSpec): Promise<PageComponent> {
  const Page = await load().catch(load);
  arrived.set(load, Page);
  return Page;
}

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
    const Arrived = isInSight(handle) && arrived.get(spec.load);
    if (Arrived) return setState({ is: 'ready', Page: Arrived });
    setState({ is: 'loading' });
    try {
      const Page = await fetchPageCode(spec);
      await whenTrue(() => isInSight(handle) || !handle.isOpen);
      setState({ is: 'ready', Page });
    } catch (error) {
      debugLog('A page could not be loaded', error);
      const problem = await findProblem();
      if (problem === 'lost') await pause(SETTLING_MS);
      if (problem === 'lost' && mayRestartFor(spec)) restartApp();
      else setState({ is: problem });
    }
  }, [spec]);
  useLaterTry(state.is === 'unreachable', load);

  // Before the first drawing is seen: a page whose code is here already leaves no gap.
  useLayoutEffect(() => void load(), [load]);
  useErrorBoundary((error) => {
    reportError(error);
    setState({ is: 'broken' });
  });

  if (state.is === 'ready') return <state.Page {...pageProps} {...spec.settings} />;
  if (state.is === 'loading' && meanwhile !== undefined) return meanwhile;
  if (state.is === 'loading') {
    return (
      <div class={styles.waiting} role="status">
        <div class={styles.late}>
          <PageSpinner />
        </div>
      </div>
    );
  }
  const { text, needsRestart } = PROBLEMS[state.is];
  const { canGoBack, currentPage } = container.get(Navigator);
  return (
    <div class={styles.waiting} role="status">
      <p>{translate(text)}</p>
      <div class={styles.ways}>
        {(canGoBack || !isRestingPlace(currentPage?.address)) && (
          <ActionButton label={translate('BACK')} onTap={backOrHome} />
        )}
        {needsRestart ? (
          <ActionButton label={translate('RESTART')} onTap={() => restartFresh(rememberTop())} filled />
        ) : (
          <ActionButton label={translate('TRY_AGAIN')} onTap={load} filled />
        )}
      </div>
    </div>
  );
}

/** By itself the app starts anew once, and where nothing is lost by it: all of the page is missing, and nothing else is begun. */
function mayRestartFor(page: PageSpec): boolean {
  const entries = container.get(Navigator).entries.peek();
  const top = entries.at(-1);
  const isWhole = top?.kind === 'page' && top.page === page && top.props.data === undefined;
  const isElseAtRest = entries
    .slice(0, -1)
    .every(({ kind, address }) => kind === 'page' && isNothingBegun(address));
  const isPaying = isPaymentUnderWay.peek() || isPaymentSent.peek();
  // On a phone that has no room the session would be over.
  const { storedCustomer, ownNumber } = container.get(StoreData);
  const isSessionStored = (storedCustomer.peek() ?? '') === ownNumber;
  return isWhole && isElseAtRest && !isPaying && isSessionStored && !hasJustRestarted();
}

/** After a release the host no longer has the code of the one before. */
async function findProblem(): Promise<Problem> {
  try {
    const isOutdated = await isReleaseOut();
    noteAnswer('code');
    return isOutdated ? 'outdated' : 'lost';
  } catch (error) {
    debugLog('The host can not be reached', error);
    noteLoss('code');
    return 'unreachable';
  }
}
