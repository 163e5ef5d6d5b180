import type { ComponentChildren } from 'preact';
import { useEffect, useRef } from 'preact/hooks';
import { imageFromSource } from '../images/imageFromSource';
import { SkeletonBox } from '../skeletons/SkeletonBox';
import styles from './ChipRow.module.css';

interface ChipRowProps<Key extends string | number> {
  /** What is chosen here, for those who can't see it. */
  label: string;
  chips: readonly { key: Key; label: string; image?: string }[];
  selected: readonly Key[];
  onSelect: (key: Key) => unknown;
  /** More are on their way. */
  isLoading?: boolean;
  /** Stands behind them. */
  end?: ComponentChildren;
  /** All are in sight, on as many lines as they need. */
  wraps?: boolean;
}

/** A few words to choose from, side by side. Those that find no room are a swipe away. */
export function ChipRow<Key extends string | number>(props: ChipRowProps<Key>) {
  const { label, chips, selected, onSelect, isLoading = false, end, wraps = false } = props;
  const row = useRef<HTMLDivElement>(null);
  // Whatever has chosen it, such as a link.
  useEffect(() => showChosen(row.current), [selected[0], chips.length]);
  // A fieldset that scrolled itself would begin anew whenever another page has covered it.
  return (
    <fieldset class={styles.row} aria-label={label}>
      <div ref={row} class={`${styles.chips} ${wraps ? styles.wrapped : ''}`}>
        {chips.map((chip) => (
          <button
            key={chip.key}
            type="button"
            class={styles.chip}
            aria-pressed={selected.includes(chip.key)}
            onClick={() => onSelect(chip.key)}
          >
            {chip.image && imageFromSource(chip.image, { width: 28, height: 28, fit: 'cover' })}
            {chip.label}
          </button>
        ))}
        {isLoading && <SkeletonBox width={240} height={44} radius={22} />}
        {end}
      </div>
    </fieldset>
  );
}

/** The page around it stays where it is. */
function showChosen(row: HTMLElement | null): void {
  const chip = row?.querySelector<HTMLElement>('[aria-pressed=true]');
  if (!row || !chip) return;
  const left = chip.offsetLeft - row.offsetLeft - (row.clientWidth - chip.offsetWidth) / 2;
  row.scrollTo({ left });
}
