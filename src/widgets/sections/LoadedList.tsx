import type { ComponentChildren } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import type { Loaded } from '../../backend/Loaded';
import { LoadedPages } from '../../backend/LoadedPages';
import { translate } from '../../core/translations/translate';
import type { IconName } from '../icons/AppIcon';
import { ActionButton } from '../sheets/ActionButton';
import { showErrorToast } from '../toasts/showErrorToast';
import { Spinner } from '../wait/Spinner';
import { EmptyNotice } from './EmptyNotice';
import { ListPlaces } from './ListPlaces';
import styles from './LoadedList.module.css';
import { ProblemNotice } from './ProblemNotice';

interface LoadedListProps<T> {
  list: Loaded<readonly T[]>;
  /** What a search or a filter leaves of it. */
  shown?: readonly T[];
  emptyText: string;
  emptyIcon?: IconName;
  /** How many rows keep its place while it loads. */
  places?: number;
  /** Does so in place of rows. */
  skeleton?: ComponentChildren;
  /** Tries again; loads the list, when absent. */
  onRetry?: () => unknown;
  /** For reasons that hold more than words. */
  drawProblem?: (problem: string) => ComponentChildren;
  children: (items: readonly T[]) => ComponentChildren;
}

/** A list, or what stands in its place: while it loads, when it could not be loaded, and when it is empty. */
export function LoadedList<T>({
  list,
  shown = list.value,
  emptyText,
  emptyIcon = 'history',
  places,
  skeleton = <ListPlaces count={places} />,
  onRetry = () => list.load(),
  drawProblem = (problem) => problem,
  children,
}: LoadedListProps<T>) {
  const { value, problem, isLoading } = list;
  // What is here stays, but the customer has to know that nothing newer came.
  useEffect(() => {
    if (problem && value) showErrorToast(problem);
  }, [problem]);

  if (!value && problem && !isLoading) {
    return <ProblemNotice problem={drawProblem(problem)} onRetry={onRetry} />;
  }
  if (!value || !shown) return <>{skeleton}</>;
  if (!shown.length) {
    return value.length ? (
      <EmptyNotice icon="search" text={translate('NOTHING_FOUND')} />
    ) : (
      <EmptyNotice icon={emptyIcon} text={emptyText} />
    );
  }
  return (
    <>
      {children(shown)}
      {list instanceof LoadedPages && list.hasMore && <NextPage list={list} />}
    </>
  );
}

/** Is fetched when the customer comes near it. */
function NextPage<T>({ list }: { list: LoadedPages<T> }) {
  const [mark, setMark] = useState<HTMLElement | null>(null);
  const { value, problem, isLoading } = list;

  useEffect(() => {
    if (!mark || problem) return;
    const observer = new IntersectionObserver(([entry]) => entry?.isIntersecting && void list.loadMore());
    observer.observe(mark);
    return () => observer.disconnect();
    // Anew for each page: after a short one the mark may still be in sight.
  }, [list, mark, problem, value]);

  return (
    <div class={`${styles.notice} ${styles.next}`}>
      <span ref={setMark} class={styles.mark} />
      {problem && !isLoading ? (
        <ActionButton label={translate('TRY_AGAIN')} onTap={() => list.loadMore()} />
      ) : (
        <Spinner />
      )}
    </div>
  );
}
