import type { ComponentChildren } from 'preact';
import { useSingleRun } from '../useSingleRun';
import styles from './ListRow.module.css';

interface ListRowProps {
  /** What it is known by, usually an `IconMark`. */
  mark?: ComponentChildren;
  title: ComponentChildren;
  note?: ComponentChildren;
  /** At the far end, such as an amount. */
  end?: ComponentChildren;
  /** Without one the row only informs. While the promise it returns is pending, further taps are ignored. */
  onTap?: () => unknown;
  /** Makes a switch of the row. */
  isOn?: boolean;
  /** Where a tap unfolds something beneath. */
  isOpen?: boolean;
  /** Within something that has its own space at the sides. */
  isFlush?: boolean;
}

/** One thing among others. The whole row answers a tap, where there is something to do. */
export function ListRow({ mark, title, note, end, onTap, isOn, isOpen, isFlush = false }: ListRowProps) {
  const { run } = useSingleRun(onTap);
  const look = `${styles.row} ${isFlush ? styles.flush : ''}`;
  const content = (
    <>
      {mark}
      <span class={styles.content}>
        <span class={styles.texts}>
          <span class={styles.title}>{title}</span>
          {note && <span class={styles.note}>{note}</span>}
        </span>
        {end}
      </span>
    </>
  );
  if (!onTap) return <span class={look}>{content}</span>;
  return (
    <button
      type="button"
      {...(isOn !== undefined && { role: 'switch', 'aria-checked': isOn })}
      aria-expanded={isOpen}
      class={look}
      onClick={run}
    >
      {content}
    </button>
  );
}
