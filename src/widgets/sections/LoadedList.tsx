import type { ComponentChildren } from 'preact';
import { useEffect, useState } from 'preact/hooks';
import type { Loaded } from '../../backend/Loaded';
import { LoadedPages } from '../../backend/LoadedPages';
import { translate } from '../../core/translations/translate';
import type { IconName } from '../icons/AppIcon';
import { ActionButton } from '../sheets/ActionButton';
import { Spinner } from '../wait/Spinner';
import { EmptyNotice } from './EmptyNotice';
import { ListPlaces } from './ListPlaces';
import { LoadedContent, type LoadedLook } from './LoadedContent';
import styles from './LoadedList.module.css';
import { ResultCount } from './ResultCount';

interface LoadedListProps<T> extends LoadedLook {
  list: Loaded<readonly T[]>;
  /** What the customer's search or filter leaves of it: how much that is, is read out. */
  shown?: readonly T[];
  emptyText: string;
  emptyIcon?: IconName;
  /** How many rows keep its place while it loads, without a skeleton of its own. */
  places?: number;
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
  children,
  ...look
}: LoadedListProps<T>) {
  return (
    <LoadedContent loaded={list} skeleton={skeleton} {...look}>
      {(all) => {
        if (!shown) return skeleton;
        const next = list instanceof LoadedPages && list.hasMore && <NextPage list={list} />;
        // What a filter looks for may stand further down.
        if (shown.length || next) {
          return (
            <>
              <ResultCount count={shown.length < all.length ? shown.length : 0} />
              {shown.length > 0 && children(shown)}
              {next}
            </>
          );
        }
        return all.length ? (
          <EmptyNotice icon="search" text={translate('NOTHING_FOUND')} />
        ) : (
          <EmptyNotice icon={emptyIcon} text={emptyText} />
        );
      }}
    </LoadedContent>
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
