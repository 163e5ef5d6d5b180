import type { ComponentChildren } from 'preact';
import { useState } from 'preact/hooks';
import styles from './SelectableGrid.module.css';

interface SelectableGridProps<T> {
  /** What is chosen here, for those who can't see it. */
  label: string;
  items: readonly T[];
  keyOf: (item: T) => string;
  /** Otherwise the cells are nearly twice as wide as high. */
  isSquare?: boolean;
  onSelect: (item: T) => unknown;
  /** What a cell shows. */
  children: (item: T) => ComponentChildren;
}

/** A few things to choose from, three in a row. The chosen one stays marked. */
export function SelectableGrid<T>(props: SelectableGridProps<T>) {
  const { label, items, keyOf, isSquare = false, onSelect, children } = props;
  const [selected, select] = useState<T>();
  return (
    <fieldset class={styles.grid} aria-label={label} data-square={isSquare}>
      {items.map((item) => (
        <button
          key={keyOf(item)}
          type="button"
          class={styles.cell}
          aria-pressed={item === selected}
          onClick={() => {
            select(() => item);
            void onSelect(item);
          }}
        >
          {children(item)}
        </button>
      ))}
    </fieldset>
  );
}
