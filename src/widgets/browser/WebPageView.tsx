import type { ComponentChildren } from 'preact';
import { useLayoutEffect, useRef } from 'preact/hooks';
import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import { backOrHome } from '../../core/navigation/navigation';
import { translate } from '../../core/translations/translate';
import { openOutside } from '../../platform/openOutside';
import { isOnOwnSite } from '../../platform/ownSite';
import { followOutsideLink } from '../dialogs/followOutsideLink';
import { PageFrame } from '../frames/PageFrame';
import { TextButton } from '../sheets/TextButton';
import { useEntry } from '../stack/EntryContext';
import { useStore } from '../useStore';
import { onTapIntoNothing } from './onTapIntoNothing';
import { readAppLink } from './readAppLink';
import { WebPageBar } from './WebPageBar';
import { WebPageStore } from './WebPageStore';
import styles from './WebPageView.module.css';

export interface WebPageOptions {
  /** What a screen reader calls it, in place of its host. */
  title?: string;
  /** Replaces the bar at the top. */
  appBar?: ComponentChildren;
  /** Offers the browser's own actions in that bar. */
  showActions?: boolean;
  /** Lies beneath the page. */
  bottomBar?: ComponentChildren;
}

/** It may do what web pages do, but not take the app's place, and a page of our own site not reach into the app. */
const RIGHTS =
  'allow-scripts allow-forms allow-modals allow-downloads allow-popups allow-popups-to-escape-sandbox';

/** A page of another site within the app. It talks to the app with `parent.postMessage('app://back', '*')`. */
export function WebPageView({ address, ...bars }: WebPageOptions & { address: string }) {
  const { appBar, showActions = true, bottomBar } = bars;
  const store = useStore(() => new WebPageStore(address));
  const frame = useRef<HTMLIFrameElement>(null);
  const isForeign = !isOnOwnSite(address);
  useAppLinks(frame, isForeign ? store.url.origin : undefined);

  // The address itself can't be loaded again from outside its site, but the frame may begin anew.
  const reload = () => frame.current?.contentWindow?.location.replace(store.url);
  const bar = <WebPageBar store={store} showActions={showActions} onReload={reload} />;
  return (
    <PageFrame header={appBar ?? bar} bottom={bottomBar}>
      {store.isSecure && store.isLoading.value && <div class={styles.progress} role="progressbar" />}
      {store.isSecure ? (
        <iframe
          ref={frame}
          class={styles.frame}
          title={store.url.host}
          sandbox={isForeign ? `${RIGHTS} allow-same-origin` : RIGHTS}
          allow="fullscreen"
          src={address}
          onLoad={() => store.loaded()}
        />
      ) : (
        <p class={styles.message}>{translate('WEB_PAGE.NOT_SECURE')}</p>
      )}
      <WayOut address={address} />
    </PageFrame>
  );
}

/** Many sites refuse to be shown within another, and the browser doesn't tell us: the customer must never be stuck. */
function WayOut({ address }: { address: string }) {
  return (
    <div class={styles.wayOut}>
      <span>{translate('WEB_PAGE.NOTHING_SHOWN')}</span>
      <TextButton
        label={translate('WEB_PAGE.OPEN_OUTSIDE')}
        endIcon="open-outside"
        onTap={() => openOutside(address)}
      />
    </div>
  );
}

/**
 * Only while the customer looks at it. Whatever the frame shows may ask for its own end, since a survey's address often
 * leads on to another one; a page of the app is opened for nobody but `site`.
 */
function useAppLinks(frame: { current: HTMLIFrameElement | null }, site: string | undefined): void {
  const { id } = useEntry();
  // At once: a page may speak as soon as it is here.
  useLayoutEffect(() => {
    const isOnTop = () => container.get(Navigator).entries.peek().at(-1)?.id === id;
    const listen = ({ source, origin, data }: MessageEvent) => {
      if (source !== frame.current?.contentWindow || !isOnTop()) return;
      const link = readAppLink(data);
      if (link?.asks === 'close') void backOrHome();
      if (link?.asks === 'open' && origin === site) void followOutsideLink(link.route);
    };
    const stopWaiting = onTapIntoNothing(frame.current, () => isOnTop() && void backOrHome());
    window.addEventListener('message', listen);
    return () => {
      window.removeEventListener('message', listen);
      stopWaiting();
    };
  }, [frame, site, id]);
}
