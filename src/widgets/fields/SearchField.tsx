import type { Signal } from '@preact/signals';
import { AppTextField } from './AppTextField';
import styles from './SearchField.module.css';

/** Stands above the list that it narrows: `searchMatcher` says what fits, and `LoadedList` shows that. */
export function SearchField(props: { label: string; value: Signal<string> }) {
  return (
    <div class={styles.search}>
      <AppTextField {...props} icon="search" inputMode="search" />
    </div>
  );
}
