import type { ComponentChildren } from 'preact';
import { useMemo, useRef } from 'preact/hooks';
import { container } from '../../core/Container';
import { Navigator } from '../../core/navigation/Navigator';
import type { StackEntry } from '../../core/navigation/PageStack';
import { EntryContext } from './EntryContext';
import { PageView } from './PageView';
import styles from './StackView.module.css';
import { usePageFocus } from './usePageFocus';

/** Draws the app's stack. Pages beneath the top one stay alive, out of sight; layers lie over their page. */
export function StackView() {
  const entries = container.get(Navigator).entries.value;
  const topPage = entries.findLastIndex((entry) => entry.kind === 'page');
  return (
    <div class={styles.stack}>
      {entries.map((entry, index) => (
        <EntryPlace
          key={entry.id}
          entry={entry}
          hidden={index < topPage}
          inert={index < entries.length - 1}
        />
      ))}
    </div>
  );
}

interface EntryPlaceProps {
  entry: StackEntry;
  hidden: boolean;
  inert: boolean;
}

function EntryPlace({ entry, hidden, inert }: EntryPlaceProps) {
  const isPage = entry.kind === 'page';
  const place = usePageFocus(isPage && !hidden);
  const wasLeft = useRef(false);
  wasLeft.current ||= hidden;
  // Made once: what lies beneath must not be drawn anew whenever something opens over it.
  const view = useMemo(() => <EntryView entry={entry} />, [entry]);
  return (
    <div
      ref={place}
      class={`${isPage ? styles.page : styles.layer} ${wasLeft.current ? styles.left : ''}`}
      role={isPage ? 'group' : undefined}
      data-page={isPage || undefined}
      tabIndex={isPage ? -1 : undefined}
      hidden={hidden}
      inert={inert}
    >
      <EntryContext.Provider value={entry}>{view}</EntryContext.Provider>
    </div>
  );
}

function EntryView({ entry }: { entry: StackEntry }): ComponentChildren {
  return entry.kind === 'page' ? <PageView spec={entry.page} pageProps={entry.props} /> : entry.draw();
}
