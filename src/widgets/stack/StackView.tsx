import type { ComponentChildren } from 'preact';
import { container } from '../../core/Container';
import { Navigator, type StackEntry } from '../../core/navigation/Navigator';
import { EntryContext } from './EntryContext';
import { PageView } from './PageView';
import styles from './StackView.module.css';

/** Draws the app's stack. Pages beneath the top one stay alive, out of sight; layers lie over their page. */
export function StackView() {
  const entries = container.get(Navigator).entries.value;
  const topPage = entries.findLastIndex((entry) => entry.kind === 'page');
  return (
    <div class={styles.stack}>
      {entries.map((entry, index) => (
        <div
          key={entry.id}
          class={entry.kind === 'page' ? styles.page : styles.layer}
          hidden={index < topPage}
          inert={index < entries.length - 1}
        >
          <EntryContext.Provider value={entry}>
            <EntryView entry={entry} />
          </EntryContext.Provider>
        </div>
      ))}
    </div>
  );
}

function EntryView({ entry }: { entry: StackEntry }): ComponentChildren {
  return entry.kind === 'page' ? <PageView spec={entry.page} pageProps={entry.props} /> : entry.draw();
}
