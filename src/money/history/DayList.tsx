import type { VNode } from 'preact';
import { DayName } from '../../widgets/dates/DayName';
import { CardList } from '../../widgets/sections/CardList';
import styles from './DayList.module.css';
import { groupTransactionsByDay } from './groupTransactionsByDay';

interface DayListProps<T> {
  items: readonly T[];
  dateOf: (item: T) => Date | undefined;
  draw: (item: T) => VNode;
}

/** What happened, under the days on which it did; the newest first. */
export function DayList<T>({ items, dateOf, draw }: DayListProps<T>) {
  return (
    <>
      {groupTransactionsByDay(items, dateOf).map(({ date, items: ofDay }) => (
        <section key={date?.getTime()} class={date ? undefined : styles.rest}>
          {date && (
            <h2 class={styles.day}>
              <DayName date={date} />
            </h2>
          )}
          <CardList>
            {ofDay.map((item, index) => (
              <li key={index}>{draw(item)}</li>
            ))}
          </CardList>
        </section>
      ))}
    </>
  );
}
