import type { ComponentChildren } from 'preact';
import { translate } from '../../core/translations/translate';
import { AppIcon } from '../icons/AppIcon';
import { ActionButton } from '../sheets/ActionButton';
import { SkeletonBox } from '../skeletons/SkeletonBox';
import { SkeletonShimmer } from '../skeletons/SkeletonShimmer';
import { SlowNetworkNote } from '../wait/SlowNetworkNote';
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

const PLACES = 8;

/** A list, or what stands in its place: while it loads, when it could not be loaded, and when it is empty. */
export function LoadedList({ isLoading, problem, onRetry, isEmpty, emptyText, children }: LoadedListProps) {
  if (isLoading) {
    return (
      <SkeletonShimmer>
        <div class={styles.places}>
          {Array.from({ length: PLACES }, (_, place) => (
            <SkeletonBox key={place} height={44} />
          ))}
          <SlowNetworkNote />
        </div>
      </SkeletonShimmer>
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
