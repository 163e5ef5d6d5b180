/*
 * Draws a section for each day, with a heading from dayLabel and a card list of that day's items.
 * It neither sorts nor groups, so days and items appear in the order given.
 */
import type { VNode } from 'preact';
import { CardList } from '../../../widgets/sections/CardList';
import styles from './DayList.module.css';
import { dayLabel } from './dayLabel';
import type { Day } from './groupTransactionsByDay';

interface DayListProps<T> {
  days: readonly Day<T>[];
  /**
   * Draws the inside of one row. The list item around it is keyed by position, since nothing is
   * known here of T that could identify an item.
   */
  draw: (item: T) => VNode;
}

/** What happened, under the days on which it did. */
export function DayList<T>({ days, draw }: DayListProps<T>) {
  return (
    <>
      {days.map(({ date, items }) => (
        <section key={date.getTime()}>
          <h2 class={styles.day}>{dayLabel(date)}</h2>
          <CardList>
            {items.map((item, index) => (
              <li key={index} class={styles.item}>
                {draw(item)}
              </li>
            ))}
          </CardList>
        </section>
      ))}
    </>
  );
}
