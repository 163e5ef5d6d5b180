import type { ComponentChildren } from 'preact';
import { useEffect, useRef } from 'preact/hooks';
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
import { readAppLink } from './readAppLink';
import { WebPageBar } from './WebPageBar';
import { WebPageStore } from './WebPageStore';
import styles from './WebPageView.module.css';

export interface WebPageOptions {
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

/**
 * How browsers name the sender of what a page without `allow-same-origin` says. Whatever such a page leads to has the same
 * name: it may ask for nothing but its own end.
 */
const NOBODY = 'null';

/** A page of another site within the app. It talks to the app with `parent.postMessage('app://back', '*')`. */
export function WebPageView({ address, ...bars }: WebPageOptions & { address: string }) {
  const { appBar, showActions = true, bottomBar } = bars;
  const store = useStore(() => new WebPageStore(address));
  const frame = useRef<HTMLIFrameElement>(null);
  const isForeign = !isOnOwnSite(address);
  useAppLinks(frame, isForeign ? store.url.origin : NOBODY);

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

/** Only the page that the app itself has opened may ask, and only while the customer looks at it. */
function useAppLinks(frame: { current: HTMLIFrameElement | null }, origin: string): void {
  const { id } = useEntry();
  useEffect(() => {
    const listen = ({ source, origin: sender, data }: MessageEvent) => {
      const isOurs = source === frame.current?.contentWindow && sender === origin;
      const isOnTop = container.get(Navigator).entries.peek().at(-1)?.id === id;
      if (!isOurs || !isOnTop) return;
      const link = readAppLink(data);
      if (link?.asks === 'close') backOrHome();
      if (link?.asks === 'open' && sender !== NOBODY) void followOutsideLink(link.route);
    };
    window.addEventListener('message', listen);
    return () => window.removeEventListener('message', listen);
  }, [frame, origin, id]);
}
