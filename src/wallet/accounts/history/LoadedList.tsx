import type { ComponentChildren } from 'preact';
import { translate } from '../../../core/translations/translate';
import { AppIcon } from '../../../widgets/icons/AppIcon';
import { ActionButton } from '../../../widgets/sheets/ActionButton';
import styles from './LoadedList.module.css';

interface LoadedListProps {
  isLoading: boolean;
  /** Why there is no list. */
  problem: ComponentChildren;
  onRetry: () => unknown;
  isEmpty: boolean;
  emptyText: string;
  children: ComponentChildren;
}

/** A list, or what stands in its place: while it loads, when it could not be loaded, and when it is empty. */
export function LoadedList({ isLoading, problem, onRetry, isEmpty, emptyText, children }: LoadedListProps) {
  if (isLoading) {
    return (
      <div role="status" aria-label={translate('PLEASE_WAIT')} class={styles.placeholders}>
        {Array.from({ length: 8 }, (_, index) => (
          <div key={index} class={styles.placeholder} />
        ))}
      </div>
    );
  }
  if (problem) {
    return (
      <div class={styles.notice} role="alert">
        {problem}
        <ActionButton label={translate('TRY_AGAIN')} onTap={onRetry} />
      </div>
    );
  }
  if (!isEmpty) return children;
  return (
    <div class={styles.notice}>
      <AppIcon name="history" size={32} />
      <p>{emptyText}</p>
    </div>
  );
}
